import { vi } from 'vitest';
import { HyvAgent, type HyvContext, HyvObj, type HyvValueChangeEvent } from '../../../toolkit';
import { HyvAxisInfo, HyvLinearScaleAxisValueFormatter } from '../../axis';
import type { HostCallback, HyvBaseComponentEvent } from '../../interaction/events/component-event';
import { createDrawing } from '../../svg/drawing.fixture';
import type { HyvGauge } from './gauge';

interface GaugeClass<Gauge> {
  newInstance(context: HyvContext, callback?: HostCallback, owner?: unknown, options?: object): Gauge;
}

/** A gauge in the left corner of a page on a touch device, with the scripts that it may use. */
export function createGauge<Gauge extends HyvGauge>(
  type: GaugeClass<Gauge>,
  options: object,
  data?: object,
  width = 202,
  height = 42,
): { gauge: Gauge; changes: unknown[][] } {
  vi.spyOn(HyvAgent.getAgent(), 'isTouchDevice').mockReturnValue(true);
  HyvObj.owner = { HyvAxisInfo, HyvLinearScaleAxisValueFormatter };
  document.body.style.margin = '0';
  document.body.dir = 'ltr';
  document.body.replaceChildren();
  const changes: unknown[][] = [];
  const hear = (event: HyvBaseComponentEvent) => {
    const { getOldValue, getNewValue } = event as HyvValueChangeEvent;
    changes.push([getOldValue.call(event), getNewValue.call(event)]);
  };
  const context = createDrawing('gauge', width, height);
  const gauge = type.newInstance(context, hear, null, options);
  context.getStage().addChild(gauge);
  gauge.render(data, width, height);
  return { gauge, changes };
}

/** What is drawn of the gauge, without the definitions that it uses. */
export function getShapes(selector: string): SVGGraphicsElement[] {
  return [...document.querySelectorAll<SVGGraphicsElement>(`svg > g ${selector}`)];
}

export function getTexts(): string[] {
  return getShapes('text').map((text) => text.textContent ?? '');
}
