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
  protected __element: SVGGraphicsElement;
  private __object?: HyvDisplayable;
  private __outerGroup?: SVGGElement;
  private __filter?: SVGFilterElement;
  private __standIn?: Element;
  private __listeners?: NativeListeners;
  private __id?: string | null;
  private __matrix?: HyvMatrix | null;
  private __style?: HyvCSSStyle | null;
  private __cursor?: string | null;
  private __visible = true;
  private __mouseEnabled = true;
  private __crisp = false;
  private __alpha = 1;

  constructor(id: string | null | undefined, elementName: ElementName) {
    super();
    this.__id = id;
    this.__element = createElement(elementName, id) as SVGGraphicsElement;
    setPeer(this.__element, this);
  }

  getObj(): HyvDisplayable | undefined {
    return this.__object;
  }

  setObj(object: HyvDisplayable): void {
    this.__object = object;
  }

  getParent(): HyvDisplayable | null {
    return this.__object?.getParent() ?? null;
  }

  setParent(parent: HyvContainer | null): void {
    this.__object?.setParent(parent);
  }

  /** Only a peer with a display object is asked for what needs the drawing around it. */
  getContext(): HyvSvgContext {
    return (this.__object as HyvDisplayable).getContext() as HyvContext as HyvSvgContext;
  }

  /** What carries the transform, the listeners and all else that concerns the children too. */
  getElem(): SVGGraphicsElement {
    return this.__element;
  }

  /** What stands in the parent. */
  getOuterElem(): SVGGraphicsElement {
    return this.__outerGroup ?? this.getElem();
  }

  getId(): string | null | undefined {
    return this.__id;
  }

  setId(id?: string | null): void {
    if (id !== this.__id) {
      this.__id = id;
      setAttribute(this.__element, 'id', id);
    }
  }

  getPixelHinting(): boolean {
    return this.__crisp;
  }

  setPixelHinting(crisp: boolean): void {
    this.__crisp = crisp;
    setAttribute(this.__element, 'shape-rendering', crisp ? 'crispEdges' : null);
  }

  getVisible(): boolean {
    return this.__visible;
  }

  setVisible(visible: boolean): void {
    if (visible !== this.__visible) {
      this.__visible = visible;
      this.__GetVisibilityElem().setAttribute('visibility', visible ? 'visible' : 'hidden');
    }
  }

  protected __GetVisibilityElem(): Element {
    return this.getElem();
  }

  getCSSStyle(): HyvCSSStyle | null | undefined {
    return this.__style;
  }

  setCSSStyle(style?: HyvCSSStyle | null): void {
    this.__style = style;
  }

  getCursor(): string | null | undefined {
    return this.__cursor;
  }

  setCursor(cursor?: string | null): void {
    this.__cursor = cursor;
    setAttribute(this.getElem(), 'cursor', cursor);
  }

  isMouseEnabled(): boolean {
    return this.__mouseEnabled;
  }

  setMouseEnabled(enabled: boolean): void {
    this.__mouseEnabled = enabled;
    this.getElem().setAttribute('pointer-events', enabled ? 'visiblePainted' : 'none');
  }

  getAlpha(): number {
    return this.__alpha;
  }

  setAlpha(alpha: number): void {
    const opacity = alpha < 0.00001 ? 0 : alpha;
    if (opacity !== this.__alpha) {
      this.__alpha = opacity;
      setAttribute(this.getElem(), 'opacity', opacity);
    }
  }

  setMatrix(matrix?: HyvMatrix | null): void {
    if (matrix !== this.__matrix) {
      this.__matrix = matrix;
      this.SetElemMatrix(matrix ? matrixText(matrix) : null);
      this.__keepEffectsOutside();
    }
  }

  protected SetElemMatrix(transform: string | null): void {
    setAttribute(this.getElem(), 'transform', transform);
  }

  setClipPath(clipPath?: HyvClipPath | null): void {
    if (!clipPath) {
      this.getOuterElem().removeAttribute('clip-path');
    } else if (addClipPath(clipPath, this.getContext())) {
      const name = this.getContext().__getClipName(clipPath.getId() as string);
      this.getOuterElem().setAttribute('clip-path', `url(#${name})`);
      this.__keepEffectsOutside();
    }
  }

  /** Makes a clip path known to the drawing without clipping this object. */
  addClipPath(clipPath: HyvClipPath, context: HyvSvgContext): void {
    addClipPath(clipPath, context);
  }

  applyDrawEffects(effects?: HyvBaseDrawEffect[] | null): void {
    if (this.__filter) {
      // The reference goes first: an element whose filter is missing isn't painted.
      this.__getFilterElem().removeAttribute('filter');
      this.getContext().removeDefs(this.__filter);
      this.__filter = undefined;
    }
    if (effects?.length) {
      this.__filter = createFilter(effects, this);
      this.getContext().appendDefs(this.__filter);
      this.__getFilterElem().setAttribute('filter', `url(#${this.__filter.id})`);
      this.__keepEffectsOutside();
    }
  }

  private __getFilterElem(): SVGElement {
    return this.__isFilterInside() ? this.getElem() : this.getOuterElem();
  }

  /** A region in pixels, as the filter of a level line has it, must move with the line. */
  private __isFilterInside(): boolean {
    return !!this.__filter?.hasAttribute('filterUnits');
  }

  private __keepEffectsOutside(): void {
    const inner = this.getElem();
    const names = this.__isFilterInside() ? ['clip-path'] : ['clip-path', 'filter'];
    const effects = names.filter((name) => inner.hasAttribute(name));
    if (this.__matrix && !this.__outerGroup && effects.length) {
      const outerGroup = createElement('g', this.__id && `${this.__id}_outer`);
      this.__outerGroup = outerGroup;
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
    return measure(this.__element);
  }

  addListener(type: string, capture: boolean): void {
    this.__listeners ??= new NativeListeners(this);
    this.__listeners.add(type, capture);
  }

  removeListener(type: string, capture: boolean): void {
    this.__listeners?.remove(type, capture);
  }

  AddElemListener(type: string, listener: EventListener, capture: boolean): void {
    this.getElem().addEventListener(type, listener, capture);
  }

  RemoveElemListener(type: string, listener: EventListener, capture: boolean): void {
    this.getElem().removeEventListener(type, listener, capture);
  }

  /** Runs what changes the element that carries the listeners, and takes them along. */
  protected __withoutListeners(change: () => void): void {
    this.__listeners?.detach();
    change();
    this.__listeners?.attach();
  }

  /** What can be pressed keeps the focus and its place among what is read. */
  __keepPlace(move: () => void): void {
    const element = this.getElem();
    if (!this.__standIn && element.hasAttribute('tabindex')) {
      this.__standIn = createStandIn(element);
      this.getOuterElem().before(this.__standIn);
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
    return this.__object ? localToStage(this.__object, point) : point;
  }

  stageToLocal(point: HyvPoint): HyvPoint {
    return this.__object ? stageToLocal(this.__object, point) : point;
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
