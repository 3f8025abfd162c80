import { HyvContainer, HyvObj, type HyvPoint, HyvRectangle } from '../../toolkit';
import type { HyvContext } from '../context/context';
import type { DisplayablePeer } from '../context/peers';
import type { HyvDisplayable } from '../display/displayable';
import type { HyvBaseDrawEffect } from '../feedback/draw-effects';
import type { HyvMatrix } from '../geometry/matrix';
import type { HyvClipPath } from '../paint/clip-path';
import type { HyvCSSStyle } from '../styles/css-style';
import { addClipPath } from './clip-path';
import type { HyvSvgContext } from './context';
import { createElement, type ElementName, getPeer, matrixText, setAttribute, setPeer } from './elements';
import { createFilter } from './filters/filter';
import { NativeListeners } from './listeners';
import { createStandIn, keepFocused } from './reading-order';
import { localToStage, stageToLocal } from './stage-space';
import { dispatchTestEvent } from './test-events';

/**
 * Draws a display object as one SVG element, which shows each change at once. A transform must not move a clip path or
 * a filter that the same object has, so that these stand on a group around the element as soon as there are both.
 */
export class HyvSvgDisplayable extends HyvObj implements DisplayablePeer {
  protected element: SVGGraphicsElement;
  private object?: HyvDisplayable;
  private outerGroup?: SVGGElement;
  private filter?: SVGFilterElement;
  private standIn?: Element;
  private listeners?: NativeListeners;
  private id?: string | null;
  private matrix?: HyvMatrix | null;
  private style?: HyvCSSStyle | null;
  private cursor?: string | null;
  private visible = true;
  private mouseEnabled = true;
  private crisp = false;
  private alpha = 1;

  constructor(id: string | null | undefined, elementName: ElementName) {
    super();
    this.id = id;
    this.element = createElement(elementName, id) as SVGGraphicsElement;
    setPeer(this.element, this);
  }

  getObj(): HyvDisplayable | undefined {
    return this.object;
  }

  setObj(object: HyvDisplayable): void {
    this.object = object;
  }

  getParent(): HyvDisplayable | null {
    return this.object?.getParent() ?? null;
  }

  setParent(parent: HyvContainer | null): void {
    this.object?.setParent(parent);
  }

  /** Only a peer with a display object is asked for what needs the drawing around it. */
  getContext(): HyvSvgContext {
    return (this.object as HyvDisplayable).getContext() as HyvContext as HyvSvgContext;
  }

  /** What carries the transform, the listeners and all else that concerns the children too. */
  getElem(): SVGGraphicsElement {
    return this.element;
  }

  /** What stands in the parent. */
  getOuterElem(): SVGGraphicsElement {
    return this.outerGroup ?? this.getElem();
  }

  getId(): string | null | undefined {
    return this.id;
  }

  setId(id?: string | null): void {
    if (id !== this.id) {
      this.id = id;
      setAttribute(this.element, 'id', id);
    }
  }

  getPixelHinting(): boolean {
    return this.crisp;
  }

  setPixelHinting(crisp: boolean): void {
    this.crisp = crisp;
    setAttribute(this.element, 'shape-rendering', crisp ? 'crispEdges' : null);
  }

  getVisible(): boolean {
    return this.visible;
  }

  setVisible(visible: boolean): void {
    if (visible !== this.visible) {
      this.visible = visible;
      this.GetVisibilityElem().setAttribute('visibility', visible ? 'visible' : 'hidden');
    }
  }

  protected GetVisibilityElem(): Element {
    return this.getElem();
  }

  getCSSStyle(): HyvCSSStyle | null | undefined {
    return this.style;
  }

  setCSSStyle(style?: HyvCSSStyle | null): void {
    this.style = style;
  }

  getCursor(): string | null | undefined {
    return this.cursor;
  }

  setCursor(cursor?: string | null): void {
    this.cursor = cursor;
    setAttribute(this.getElem(), 'cursor', cursor);
  }

  isMouseEnabled(): boolean {
    return this.mouseEnabled;
  }

  setMouseEnabled(enabled: boolean): void {
    this.mouseEnabled = enabled;
    this.getElem().setAttribute('pointer-events', enabled ? 'visiblePainted' : 'none');
  }

  getAlpha(): number {
    return this.alpha;
  }

  setAlpha(alpha: number): void {
    const opacity = alpha < 0.00001 ? 0 : alpha;
    if (opacity !== this.alpha) {
      this.alpha = opacity;
      setAttribute(this.getElem(), 'opacity', opacity);
    }
  }

  setMatrix(matrix?: HyvMatrix | null): void {
    if (matrix !== this.matrix) {
      this.matrix = matrix;
      this.SetElemMatrix(matrix ? matrixText(matrix) : null);
      this.keepEffectsOutside();
    }
  }

  protected SetElemMatrix(transform: string | null): void {
    setAttribute(this.getElem(), 'transform', transform);
  }

  setClipPath(clipPath?: HyvClipPath | null): void {
    if (!clipPath) {
      this.getOuterElem().removeAttribute('clip-path');
    } else if (addClipPath(clipPath, this.getContext())) {
      this.getOuterElem().setAttribute('clip-path', `url(#${clipPath.getId()})`);
      this.keepEffectsOutside();
    }
  }

  /** Makes a clip path known to the drawing without clipping this object. */
  addClipPath(clipPath: HyvClipPath, context: HyvSvgContext): void {
    addClipPath(clipPath, context);
  }

  applyDrawEffects(effects?: HyvBaseDrawEffect[] | null): void {
    if (this.filter) {
      // The reference goes first: an element whose filter is missing isn't painted.
      this.getFilterElem().removeAttribute('filter');
      this.getContext().removeDefs(this.filter);
      this.filter = undefined;
    }
    if (effects?.length) {
      this.filter = createFilter(effects, this);
      this.getContext().appendDefs(this.filter);
      this.getFilterElem().setAttribute('filter', `url(#${this.filter.id})`);
      this.keepEffectsOutside();
    }
  }

  private getFilterElem(): SVGElement {
    return this.isFilterInside() ? this.getElem() : this.getOuterElem();
  }

  /** A region in pixels, as the filter of a level line has it, must move with the line. */
  private isFilterInside(): boolean {
    return !!this.filter?.hasAttribute('filterUnits');
  }

  private keepEffectsOutside(): void {
    const inner = this.getElem();
    const names = this.isFilterInside() ? ['clip-path'] : ['clip-path', 'filter'];
    const effects = names.filter((name) => inner.hasAttribute(name));
    if (this.matrix && !this.outerGroup && effects.length) {
      const outerGroup = createElement('g', this.id && `${this.id}_outer`);
      this.outerGroup = outerGroup;
      keepFocused(() => {
        inner.replaceWith(outerGroup);
        outerGroup.append(inner);
      });
      moveAttributes(effects, inner, outerGroup);
    }
  }

  /** The live box of what is drawn. The web view measures 0 for what isn't on the page, which would be a lie. */
  getDimensions(): HyvRectangle | null {
    return measure(this.getElem());
  }

  getDimensionsWithStroke(): HyvRectangle | null {
    return measure(this.element);
  }

  addListener(type: string, capture: boolean): void {
    this.listeners ??= new NativeListeners(this);
    this.listeners.add(type, capture);
  }

  removeListener(type: string, capture: boolean): void {
    this.listeners?.remove(type, capture);
  }

  AddElemListener(type: string, listener: EventListener, capture: boolean): void {
    this.getElem().addEventListener(type, listener, capture);
  }

  RemoveElemListener(type: string, listener: EventListener, capture: boolean): void {
    this.getElem().removeEventListener(type, listener, capture);
  }

  /** Runs what changes the element that carries the listeners, and takes them along. */
  protected withoutListeners(change: () => void): void {
    this.listeners?.detach();
    change();
    this.listeners?.attach();
  }

  /** What can be pressed keeps the focus and its place among what is read. */
  keepPlace(move: () => void): void {
    const element = this.getElem();
    if (!this.standIn && element.hasAttribute('tabindex')) {
      this.standIn = createStandIn(element);
      this.getOuterElem().before(this.standIn);
    }
    keepFocused(move);
  }

  setAriaRole(role?: string | null): void {
    const element = this.getElem();
    // The keys reach what can be pressed.
    if (role === 'button' || element.getAttribute('role') === 'button') {
      setAttribute(element, 'tabindex', role === 'button' ? '0' : null);
    }
    setAttribute(element, 'role', role);
  }

  setAriaProperty(name: string, value?: string | null): void {
    setAttribute(this.getElem(), `aria-${name}`, value);
  }

  localToStage(point: HyvPoint): HyvPoint {
    return this.object ? localToStage(this.object, point) : point;
  }

  stageToLocal(point: HyvPoint): HyvPoint {
    return this.object ? stageToLocal(this.object, point) : point;
  }

  /** A picture without ids and touches; its paint, clips and filters are those of the original. */
  createCopy(): HyvContainer {
    const copy = this.getElem().cloneNode(true) as SVGElement;
    for (const element of copy.querySelectorAll('*')) {
      element.setAttribute('pointer-events', 'none');
      element.removeAttribute('id');
    }
    const container = new HyvContainer(this.getContext(), 'clonedContainer');
    getPeer(container).getElem().append(copy);
    return container;
  }

  dispatchDisplayableEvent(type: string, parameters?: string | number): void {
    dispatchTestEvent(this, type, parameters);
  }
}

export function measure(element: SVGGraphicsElement): HyvRectangle | null {
  if (!element.isConnected) {
    return null;
  }
  const { x, y, width, height } = element.getBBox();
  return new HyvRectangle(x, y, width, height);
}

export function moveAttributes(names: Iterable<string>, from: Element, to: Element): void {
  for (const name of names) {
    const value = from.getAttribute(name);
    if (value !== null) {
      to.setAttribute(name, value);
      from.removeAttribute(name);
    }
  }
}
