/*
 * Draws the tile of a pattern fill: a square of 8 or 16 units with an optional background and one
 * figure over it. The code of the pattern decides both, its first letter the size and the rest the
 * figure. Colours are split into a plain colour and an opacity, because SVG has an attribute for
 * each.
 */
import { HyvColorUtils, type HyvPatternFill } from '../../../toolkit';
import { createElement, matrixText, setAttributes } from '../elements';

const SMALL = 8;
const LARGE = 16;

export function createElem(fill: HyvPatternFill, id: string): SVGPatternElement {
  const size = getTileSize(fill);
  const pattern = createElement('pattern', id);
  setAttributes(pattern, {
    x: 0,
    y: 0,
    width: size,
    height: size,
    patternUnits: 'userSpaceOnUse',
    patternTransform: matrixText(fill.getMatrix()),
  });
  CreatePatternElems(fill, pattern);
  return pattern;
}

export function IsSmallPattern(code: string): boolean {
  return code.startsWith('s');
}

function getTileSize(fill: HyvPatternFill): number {
  return IsSmallPattern(fill.getPattern()) ? SMALL : LARGE;
}

/**
 * The background must be appended before the figure, since later children are painted over earlier
 * ones.
 */
export function CreatePatternElems(fill: HyvPatternFill, pattern: SVGPatternElement): void {
  const size = getTileSize(fill);
  const background = readColor(fill.getBackgroundColor());
  // With no visible background there is no rectangle, and what lies behind the shape shows between
  // the lines.
  if (background.color && background.opacity > 0) {
    const tile = setAttributes(createElement('rect'), { x: 0, y: 0, width: size, height: size });
    pattern.append(setAttributes(tile, { ...outline(background), ...inside(background) }));
  }
  const shape = createFigure(fill.getPattern().slice(1), size, readColor(fill.getColor()));
  if (shape) {
    pattern.append(shape);
  }
}

function createFigure(kind: string, s: number, paint: Paint): SVGElement | null {
  // Figures are drawn from the side and its half, so one description serves both sizes.
  const m = s / 2;
  const path = (d: string) => setAttributes(createElement('path'), { d, ...outline(paint) });
  const polygon = (points: string) =>
    setAttributes(createElement('polygon'), { points, ...outline(paint), ...inside(paint) });
  switch (kind) {
    case 'DUL':
      // In a tile of 8 the lines run from (4,0) to (8,4) and from (0,4) to (4,8), and go on in the
      // neighbouring tiles. Square caps reach past the ends, so that no notch shows at the seams.
      return setAttributes(path(`M${m},0L${s},${m}M0,${m}L${m},${s}`), { 'stroke-linecap': 'square' });
    case 'DUR':
      return setAttributes(path(`M0,${m}L${m},0M${m},${s}L${s},${m}`), { 'stroke-linecap': 'square' });
    case 'C':
      return path(`M0,0L${s},${s}M${s},0L0,${s}`);
    // Two filled squares, top right and bottom left, make a chequerboard when the tile repeats.
    case 'Ch':
      return setAttributes(
        path(`M${m},0L${s},0L${s},${m}L${m},${m}ZM0,${m}L${m},${m}L${m},${s}L0,${s}Z`),
        inside(paint),
      );
    case 'TCh':
      return polygon(`0,${s} ${s},0 ${s},${s}`);
    case 'DCh':
      return polygon(`0,${m} ${m},0 ${s},${m} ${m},${s}`);
    // An unknown kind draws no figure; the tile then has at most its background.
    default:
      return null;
  }
}

interface Paint {
  color: string;
  opacity: number;
}

function readColor(color: string): Paint {
  return { color: HyvColorUtils.getRGB(color), opacity: HyvColorUtils.getAlpha(color) };
}

function outline({ color, opacity }: Paint) {
  return { stroke: color, 'stroke-opacity': opacity, 'stroke-width': 1 };
}

function inside({ color, opacity }: Paint) {
  return { fill: color, 'fill-opacity': opacity };
}
