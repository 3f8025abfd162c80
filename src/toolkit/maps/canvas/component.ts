import {
  HyvContainer,
  type HyvContext,
  type HyvCSSStyle,
  HyvRect,
  HyvSolidFill,
  HyvSolidStroke,
  HyvXmlParser,
} from '../../../toolkit';
import type { HyvXmlNode } from '../../xml/xml-node';
import { createBackgroundGradient, DEFAULT_BACKGROUND_COLOR } from './background';

const ROOT = 'r';

/** A component that is drawn after the text of a description. */
export abstract class HyvAbstractComponent extends HyvContainer {
  protected Width = 0;
  protected Height = 0;
  protected __hasDescription = false;
  private readonly __background: HyvRect;
  private __backgroundColor: string | null = null;
  private __style: HyvCSSStyle | null = null;

  constructor(context: HyvContext, id?: string | null) {
    super(context, id);
    this.__background = new HyvRect(context, 0, 0, 0, 0);
    this.addChild(this.__background);
  }

  getBackgroundPane(): HyvRect {
    return this.__background;
  }

  GetWidth(): number {
    return this.Width;
  }

  GetHeight(): number {
    return this.Height;
  }

  setBackgroundColor(color: string | null): void {
    this.__backgroundColor = color;
  }

  setComponentStyle(style: HyvCSSStyle | null): void {
    this.__style = style;
  }

  getComponentStyle(): HyvCSSStyle | null {
    return this.__style;
  }

  /** Without a description, what is there takes the new size. */
  render(description: string | null | undefined, width: number, height: number): void {
    this.Width = width;
    this.Height = height;
    this.__background.setWidth(width);
    this.__background.setHeight(height);
    this.__hasDescription = !!description;
    if (description) {
      this.loadXml(description);
    }
    this.InitComponentInternal();
    this.RenderComponentInternal();
    this.getContext().queueRender();
  }

  loadXml(text: string, mode?: string, ...further: unknown[]): void {
    const root = new HyvXmlParser(this.getContext()).parse(text);
    const element = root?.getName() === ROOT ? root.getFirstChild() : root;
    if (element) {
      this.LoadXmlInitial(mode, element, ...further);
    }
  }

  /** All modes are loaded alike. */
  protected LoadXmlInitial(_mode: string | undefined, _element: HyvXmlNode, ..._further: unknown[]): void {}

  protected InitComponentInternal(): void {}

  protected RenderComponentInternal(): void {
    this.RenderBackground();
  }

  protected RenderBackground(): void {
    const { __style: style, __background: background, __backgroundColor: color } = this;
    if (style) {
      const styleColor = String(style.getStyle('background-color') || DEFAULT_BACKGROUND_COLOR);
      const isSolid = style.getStyle('fill-type') === 'solid';
      background.setFill(isSolid ? new HyvSolidFill(styleColor) : this.__createGradient(styleColor));
    } else if (color === 'none') {
      // It still takes the fingers beside the content.
      background.setFill(new HyvSolidFill('#FFFFFF', 0));
      background.setStroke(new HyvSolidStroke('#FFFFFF', 0));
    } else {
      background.setFill(this.__createGradient(color));
    }
  }

  private __createGradient(color: string | null) {
    return createBackgroundGradient(color, this.Width, this.Height);
  }
}
