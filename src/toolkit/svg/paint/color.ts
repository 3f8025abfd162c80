import { HyvAgent, HyvColorUtils, pageColor } from '../../../toolkit';

/** The attributes that take a colour; the opacity of each has a name of its own. */
const OPACITY = { fill: 'fill-opacity', stroke: 'stroke-opacity', 'stop-color': 'stop-opacity' } as const;

/** Safari has painted a colour's own alpha only in late versions, so that it gets the alpha apart. */
export function writeColor(
  element: Element,
  name: keyof typeof OPACITY,
  color?: string | null,
  alpha?: number | null,
): void {
  if (!color) {
    return;
  }
  let text = pageColor(color);
  if (text === 'none' && name === 'stop-color') {
    text = 'transparent';
  }
  let opacity = alpha;
  if (text.includes('rgba') && HyvAgent.getAgent().isSafari()) {
    opacity = HyvColorUtils.getAlpha(text) * (alpha ?? 1);
    text = HyvColorUtils.getRGB(text);
  }
  element.setAttribute(name, text);
  if (opacity !== null && opacity !== undefined) {
    element.setAttribute(OPACITY[name], String(opacity));
  }
}
