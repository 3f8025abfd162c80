import { HyvColorUtils, type HyvCSSStyle, HyvSolidStroke, HyvStroke, pageColor } from '../../../toolkit';

/** A stroke that shapes hold can't be changed, so that each gets a copy. Round joins keep jagged coasts from growing spikes. */
export function withWidth(stroke: HyvStroke, width: number): HyvStroke {
  const copy = stroke.clone();
  copy.setWidth(width);
  copy.setLineJoin(HyvStroke.ROUND);
  return copy;
}

/** A border as a style gives it; widths count only in pixels. */
export function readBorder(
  style: HyvCSSStyle | null | undefined,
  color: string,
  width: number,
): HyvSolidStroke {
  const styleColor = readColor(style, 'border-color');
  const styleWidth = /^\s*([\d.]+)px/.exec(String(style?.getStyle('border-width') ?? ''))?.[1];
  return new HyvSolidStroke(
    styleColor ? HyvColorUtils.getRGB(styleColor) : color,
    1,
    Number(styleWidth ?? Number.NaN) || width,
  );
}

export function readColor(style: HyvCSSStyle | null | undefined, name: string): string | null {
  const text = style?.getStyle(name);
  const color = typeof text === 'string' ? pageColor(text) : null;
  return HyvColorUtils.isColor(color) ? color : null;
}
