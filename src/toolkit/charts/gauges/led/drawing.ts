import { HyvColorUtils, type HyvContainer, HyvRectangle, HyvSimpleObjPeer } from '../../../../toolkit';
import { renderEmptyText, renderLabel } from '../gauge-text';
import { getBorderColor, getColor, hasData } from '../thresholds';
import { drawLamp } from './lamp';
import type { HyvLedGauge } from './led-gauge';

export function render(gauge: HyvLedGauge, container: HyvContainer, width: number, height: number): void {
  if (!hasData(gauge)) {
    renderEmptyText(gauge, container, new HyvRectangle(0, 0, width, height));
    return;
  }
  const { type, visualEffects, __layout } = gauge.__getOptions();
  const { size, rotation, tooltip } = gauge.__getData();
  const color = getColor(gauge);
  const look = { shape: type, color, borderColor: getBorderColor(gauge), isGlossy: visualEffects !== 'none' };
  const bounds = getLampBounds(width, height, __layout.outerGap, size);
  const angle = rotation && rotation % 90 === 0 ? rotation : 0;
  const lamp = drawLamp(container, look, bounds, ((((90 - angle) / 90) % 4) + 4) % 4);
  if (tooltip) {
    gauge.__getEventManager().associate(lamp, new HyvSimpleObjPeer(null, tooltip, color));
  }
  renderLabel(
    gauge,
    container,
    getLabelBounds(type, angle, bounds),
    getContrastColor(color),
    look.isGlossy ? color : undefined,
  );
}

/** The middle of a room; the lamp takes a part of its area. */
export function getLampBounds(
  width: number,
  height: number,
  gap: number,
  size?: number | null,
): HyvRectangle {
  const share = typeof size === 'number' && size >= 0 && size <= 1 ? Math.sqrt(size) : 1;
  const [w, h] = [width - 2 * gap, height - 2 * gap];
  return new HyvRectangle(gap + (w * (1 - share)) / 2, gap + (h * (1 - share)) / 2, w * share, h * share);
}

/** Where a label looks centred on a shape, as parts of its size: x and y by the angle. */
const labelShifts: Record<string, Record<number, [x: number, y: number] | undefined> | undefined> = {
  triangle: { 0: [-0.12, 0], 90: [0, 0.15], 180: [0.12, 0], 270: [0, -0.15] },
  arrow: { 0: [-0.14, 0], 180: [0.14, 0] },
};

/** How much of a shape's size a label can take: beside the shape nobody would see it. */
const labelWidths: Record<string, number | undefined> = {
  rectangle: 0.9,
  diamond: 0.65,
  triangle: 0.5,
  star: 0.5,
  arrow: 0.5,
};

function getLabelBounds(type: string, angle: number, { x, y, w, h }: HyvRectangle): HyvRectangle {
  const size = Math.min(w, h);
  const [dx, dy] = type === 'star' ? [0, 0.06] : (labelShifts[type]?.[angle] ?? [0, 0]);
  const width = (type === 'rectangle' ? w : size) * (labelWidths[type] ?? 0.8);
  return new HyvRectangle(x + dx * size + (w - width) / 2, y + dy * size, width, h);
}

function getContrastColor(color: string): string {
  const { getRed, getGreen, getBlue } = HyvColorUtils;
  const brightness = (299 * getRed(color) + 587 * getGreen(color) + 114 * getBlue(color)) / 1000;
  return brightness >= 128 ? '#000000' : '#FFFFFF';
}
