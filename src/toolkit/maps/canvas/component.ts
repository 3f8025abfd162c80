import {
  HyvContainer,
  type HyvContext,
  HyvCSSStyle,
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
  static readonly LOAD_XML_INITIAL = 'initial';

  protected Width = 0;
  protected Height = 0;
  protected __hasDescription = false;
  private readonly __background: HyvRect;
  private __backgroundColor: string | null = null;
  private __style: HyvCSSStyle | null = null;
  /** These two are kept for applications. */
  private __skinName = '';
  private readonly __resources: Record<string, unknown> = {};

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

  setSkinName(name: string): void {
    this.__skinName = name;
  }

  getSkinName(): string {
    return this.__skinName;
  }

  getResourcesMap(): Record<string, unknown> {
    return this.__resources;
  }

  /** For descriptions that say how the component itself looks. */
  parseComponentAttrs(element: HyvXmlNode): void {
    const skinStyle = this.parseComponentStyle(element.getAttribute('skinStyle'));
    const style = this.parseComponentStyle(element.getAttribute('inlineStyle'), skinStyle);
    if (style) {
      this.setComponentStyle(style);
    }
    this.setSkinName(element.getAttribute('skin') ?? this.__skinName);
  }

  /** Lays what the text says over a style, if there is one. */
  parseComponentStyle(text?: string | null, style?: HyvCSSStyle | null): HyvCSSStyle | null {
    const parsed = text ? new HyvCSSStyle(text) : null;
    return style?.merge(parsed) ?? parsed;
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
    this.renderComponent();
    this.getContext().queueRender();
  }

  renderComponent(): void {
    this.InitComponentInternal();
    this.RenderComponentInternal();
  }

  loadXml(text: string, mode?: string, ...further: unknown[]): void {
    const root = this.GetXmlStringParser()?.parse(text);
    const element = root?.getName() === ROOT ? root.getFirstChild() : root;
    if (element) {
      this.LoadXmlDom(mode, element, ...further);
    }
  }

  protected GetXmlStringParser(): HyvXmlParser | null {
    return new HyvXmlParser(this.getContext());
  }

  /** All modes are loaded alike. */
  protected LoadXmlDom(mode: string | undefined, element: HyvXmlNode, ...further: unknown[]): void {
    this.LoadXmlInitial(mode, element, ...further);
  }

  protected LoadXmlInitial(_mode: string | undefined, _element: HyvXmlNode, ..._further: unknown[]): void {}

  protected InitComponentInternal(): void {}

  protected RenderComponentInternal(): void {
    this.RenderBackground();
  }

  protected RenderBackground(): void {
    if (this.__style) {
      const styleColor = String(this.__style.getStyle('background-color') || DEFAULT_BACKGROUND_COLOR);
      const isSolid = this.__style.getStyle('fill-type') === 'solid';
      this.__background.setFill(isSolid ? new HyvSolidFill(styleColor) : this.__createGradient(styleColor));
    } else if (this.__backgroundColor === 'none') {
      // It still takes the fingers beside the content.
      this.__background.setFill(new HyvSolidFill('#FFFFFF', 0));
      this.__background.setStroke(new HyvSolidStroke('#FFFFFF', 0));
    } else {
      this.__background.setFill(this.__createGradient(this.__backgroundColor));
    }
  }

  private __createGradient(color: string | null) {
    return createBackgroundGradient(color, this.Width, this.Height);
  }
}
