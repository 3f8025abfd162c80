import { HyvSvgContainer } from './container';

/** The group that holds a whole drawing. */
export class HyvSvgStage extends HyvSvgContainer {
  private readonly __root: Element;

  constructor(root: Element, id?: string | null) {
    super(id);
    this.__root = root;
    // A finger that rests on a label asks for its value, not for the text.
    this.__element.style.setProperty('user-select', 'none');
    this.__element.style.setProperty('-webkit-user-select', 'none');
  }

  getSVGRoot(): Element {
    return this.__root;
  }
}
