import { HyvSvgContainer } from './container';

/** The group that holds a whole drawing. */
export class HyvSvgStage extends HyvSvgContainer {
  private readonly __root: Element;

  constructor(root: Element, id?: string | null) {
    super(id);
    this.__root = root;
    // A finger that rests on a label asks for its value, not for the text. Texts look as they have been measured, also
    // where the page's are spaced or bold.
    this.__element.style.cssText =
      'user-select: none; -webkit-user-select: none; font: 1em sans-serif; letter-spacing: 0; word-spacing: 0; text-transform: none';
  }

  getSVGRoot(): Element {
    return this.__root;
  }
}
