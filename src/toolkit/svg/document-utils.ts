import { getUnmeasuredZoom, HyvAgent, HyvPoint } from '../../toolkit';
import type { HyvDisplayable } from '../display/displayable';
import { findDisplayable, getPeer } from './elements';
import type { HyvSvgStage } from './stage';

/** The page position of the drawing, in whole pixels. */
export function getStageAbsolutePosition(stage: HyvDisplayable): HyvPoint {
  const { x, y } = HyvAgent.getAgent().getElementPosition(getRoot(stage));
  return new HyvPoint(Math.trunc(x), Math.trunc(y));
}

export function getStageRelativePosition(stage: HyvDisplayable, pageX: number, pageY: number): HyvPoint {
  const { x, y } = getStageAbsolutePosition(stage);
  const scale = getScale(stage);
  return new HyvPoint((pageX - x) / scale, (pageY - y) / scale);
}

export function getPageRelativePosition(stage: HyvDisplayable, stageX: number, stageY: number): HyvPoint {
  const { x, y } = getStageAbsolutePosition(stage);
  const scale = getScale(stage);
  return new HyvPoint(stageX * scale + x, stageY * scale + y);
}

function getRoot(stage: HyvDisplayable): Element {
  return (getPeer(stage) as HyvSvgStage).getSVGRoot();
}

/** How large the page shows a pixel of the drawing: what is around it may be zoomed or scaled. */
function getScale(stage: HyvDisplayable): number {
  const root = getRoot(stage);
  const { width } = root.getBoundingClientRect();
  return (width / Number.parseFloat(getComputedStyle(root).width)) * getUnmeasuredZoom(root) || 1;
}

/** What a finger or pointer at this place of the window meets. */
export function elementFromPoint(clientX: number, clientY: number): HyvDisplayable | null {
  let element = HyvAgent.getAgent().elementFromPagePoint(clientX, clientY);
  let root: ShadowRoot | undefined;
  // What lies in a shadow root, that root alone knows.
  while (element?.shadowRoot && element.shadowRoot !== root) {
    root = element.shadowRoot;
    element = root.elementFromPoint(clientX, clientY);
  }
  return findDisplayable(element);
}

export function elementFromTouch(touch: { clientX: number; clientY: number }): HyvDisplayable | null {
  return elementFromPoint(touch.clientX, touch.clientY);
}

export function isFilterSupported(): boolean {
  const agent = HyvAgent.getAgent();
  if (agent.isSafari()) {
    return (agent.getVersion() ?? 0) >= 536;
  }
  return agent.getPlatform() !== HyvAgent.IE_PLATFORM && !agent.isTouchDevice();
}

/** Chrome shows a changed look late when it is written during the event. */
export function isStrokeTimeoutRequired(): boolean {
  return HyvAgent.getAgent().isChrome();
}

export function isEventAvailableOutsideClip(): boolean {
  return HyvAgent.getAgent().isSafari();
}

/** Gecko has no filter for an element without any extent to one side. */
export function isFilterStraightLineAdjustmentNeeded(): boolean {
  return HyvAgent.getAgent().isGecko();
}

/** WebKit repaints a filter when its element's transform is written again. */
export function fixWebkitFilters(element?: Element | null): void {
  const transform = element?.getAttribute('transform');
  if (transform && element?.hasAttribute('filter') && HyvAgent.getAgent().isWebkit()) {
    element.setAttribute('transform', transform);
  }
}

export function fixWebkitFiltersForDisplayable(object?: HyvDisplayable | null): void {
  const start = object && getPeer(object).getElem().parentElement;
  for (let element = start; element; element = element.parentElement) {
    fixWebkitFilters(element);
  }
}

export function cancelDomEvent(event?: Event | null): void {
  event?.stopPropagation();
  event?.preventDefault();
}
