import type { HyvCSSStyle } from '../../../toolkit';
import type { HyvXmlNode } from '../../xml/xml-node';
import { COLOR_STYLES, GRADUATED_SYMBOL, IMAGE } from './markup';
import { readStyle } from './row-paint';

type RowKind = 'area' | 'marker' | 'image';

const kinds = new Map<string, RowKind>([
  [COLOR_STYLES, 'area'],
  [GRADUATED_SYMBOL, 'marker'],
  [IMAGE, 'image'],
]);

/** One item of the data. What its looks are made of stands under the name of the style that it shares. */
export class Row {
  readonly key: string;
  /** Of an area or a city. */
  readonly id: string | null;
  readonly style: HyvCSSStyle | null;

  constructor(
    private readonly __node: HyvXmlNode,
    readonly kind: RowKind,
    readonly styleElement: HyvXmlNode,
  ) {
    this.key = this.get('rowKey') ?? '';
    this.id = this.get('id');
    this.style = readStyle(this.getStyled('inlineStyle'));
  }

  /** Null for an attribute that is missing or empty. */
  get(name: string): string | null {
    return this.__node.getAttribute(name) || null;
  }

  getStyled(name: string): string | null {
    return this.get(`${this.get('styleId')}_${name}`);
  }

  is(flag: string): boolean {
    return this.get(flag) === 'true';
  }
}

/** Without a style nobody knows what a row is. */
export function readRows(layer: HyvXmlNode): Row[] {
  const styles = new Map(getStyleElements(layer).map((style) => [style.getAttribute('id'), style]));
  return layer.getElementsByTagName('row').flatMap((node) => {
    const style = styles.get(node.getAttribute('styleId'));
    const kind = kinds.get(style?.getName() ?? '');
    return style && kind ? [new Row(node, kind, style)] : [];
  });
}

export function getStyleElements(layer: HyvXmlNode): HyvXmlNode[] {
  return layer.getElementsByTagName('styles')[0]?.getChildNodes() ?? [];
}
