/*
 * Keeps the SVG elements of a container in step with its display list. Children go into the
 * innermost holder: the anchor of a hyperlink if there is one, else the group around a shape, else
 * the element itself. Shapes get their group when a first child or a link needs it and lose it
 * once they stand alone in it again. Boxes are united from those of the descendants.
 */
import { runtime } from '../../toolkit';
import type { ContainerPeer, Hyperlink } from '../context/peers';
import type { HyvContainer } from '../display/container';
import type { HyvDisplayable } from '../display/displayable';
import type { HyvRectangle } from '../geometry/values';
import { HyvSvgDisplayable, moveAttributes } from './displayable';
import {
  createElement,
  type ElementName,
  getPeer,
  setAttribute,
  setHref,
  setPeer,
  swapElements,
} from './elements';
import { removePart } from './reading-order';

/**
 * These move to the group with the first child and back to the shape when the group goes; aria
 * attributes are added to them at each move.
 */
const GROUP_ATTRIBUTES = [
  'transform',
  'opacity',
  'style',
  'visibility',
  'pointer-events',
  'clip-path',
  'filter',
  'cursor',
  'role',
  'tabindex',
];

/**
 * Holds children in painting order. A shape's element can't hold any: with its first child it moves into a group,
 * which takes over all that concerns both.
 */
export class HyvSvgContainer extends HyvSvgDisplayable implements ContainerPeer {
  private __childGroup?: SVGGElement;
  private __anchor?: SVGAElement;

  constructor(id?: string | null, elementName: ElementName = 'g') {
    super(id, elementName);
  }

  /**
   * The answer changes when the group comes or goes, so an element fetched earlier may no longer
   * be the outer one.
   */
  override getElem(): SVGGraphicsElement {
    return this.__childGroup ?? this.__element;
  }

  getContainerElem(): SVGGraphicsElement {
    return this.__anchor ?? this.getElem();
  }

  addChild(child: HyvSvgDisplayable): void {
    this.CreateChildGroupElem();
    this.getContainerElem().append(child.getOuterElem());
  }

  /** The display list still is without the child, so that the next one stands at the index. */
  addChildAt(child: HyvSvgDisplayable, index: number): void {
    this.CreateChildGroupElem();
    const next = (this.getObj() as HyvContainer).getChildAt(index);
    // At the end of the list there is no next child, and insertBefore with null appends.
    this.getContainerElem().insertBefore(child.getOuterElem(), next && getPeer(next).getOuterElem());
  }

  removeChild(child: HyvSvgDisplayable): void {
    removePart(child.getOuterElem());
    // While a link is set, the group's child is the anchor and not the shape, so the group stays.
    this.__dissolveChildGroup();
  }

  swap(first: HyvSvgDisplayable, second: HyvSvgDisplayable): void {
    swapElements(first.getOuterElem(), second.getOuterElem());
  }

  protected CreateChildGroupElem(): void {
    if (this.__element.localName !== 'g' && !this.__childGroup) {
      const group = createElement('g', this.getId() && `${this.getId()}_g`);
      setPeer(group, this);
      this.__withoutListeners(() => {
        // The group must take the shape's place before the shape goes into it; the other way round
        // it would have to be inserted into itself.
        this.__element.replaceWith(group);
        group.append(this.__element);
        // The attribute names are read from getElem, which must still answer the shape here, so
        // __childGroup is set last. For the same reason it is cleared last when the group is
        // dissolved.
        moveAttributes(this.GetAttributesTransferableToGroup(), this.__element, group);
        this.__childGroup = group;
      });
    }
  }

  private __dissolveChildGroup(): void {
    const group = this.__childGroup;
    if (group?.childElementCount === 1 && group.firstElementChild === this.__element) {
      this.__withoutListeners(() => {
        this.__element.remove();
        group.replaceWith(this.__element);
        moveAttributes(this.GetAttributesTransferableToGroup(), group, this.__element);
        this.__childGroup = undefined;
      });
    }
  }

  protected GetAttributesTransferableToGroup(): string[] {
    const aria = this.getElem()
      .getAttributeNames()
      .filter((name) => name.startsWith('aria-'));
    return [...GROUP_ATTRIBUTES, ...aria];
  }

  setHyperlink(link?: Hyperlink | null): void {
    // A destination that isn't followed, or a runtime without isFollowed, counts as no link and
    // also takes an earlier one away.
    if (link?.destination && runtime.isFollowed?.(link.destination)) {
      this.__anchor ??= this.__createAnchor();
      setHref(this.__anchor, link.destination);
      setAttribute(this.__anchor, 'target', link.targetFrame);
    } else if (this.__anchor) {
      // Children move up into the anchor's place before the group is dissolved, since the shape
      // has to be the group's direct child for that.
      this.__anchor.replaceWith(...this.__anchor.childNodes);
      this.__anchor = undefined;
      this.setCursor('default');
      this.__dissolveChildGroup();
    }
  }

  private __createAnchor(): SVGAElement {
    this.CreateChildGroupElem();
    const anchor = createElement('a');
    const parent = this.getElem();
    // The children move before the anchor is added, or it would be among them and have to hold
    // itself.
    anchor.append(...parent.childNodes);
    parent.append(anchor);
    this.setCursor('pointer');
    return anchor;
  }

  /** A container's own box is that of the shapes below it, each with its stroke. */
  override getDimensionsWithStroke(): HyvRectangle | null {
    const object = this.getObj() as HyvContainer;
    const descendants = object.getIterator(true);
    let union = this.GetDimensionsWithStroke(object);
    for (let child = descendants.getNext(); child; child = descendants.getNext()) {
      // Boxes are all measured in the space of this container, so that they can be united.
      const box = getPeer(child).GetDimensionsWithStroke(object);
      union = union?.getUnion(box) ?? box;
    }
    return union;
  }

  /** The peer's own share of such a box, in the space of the target. */
  protected GetDimensionsWithStroke(_target: HyvDisplayable): HyvRectangle | null {
    return null;
  }
}
