import { vi } from 'vitest';
import { HyvAgent } from '../../../toolkit';
import type { HyvBaseComponentEvent } from '../../interaction/events/component-event';
import { Hand } from '../../interaction/touches.fixture';
import { createDrawing } from '../../svg/drawing.fixture';
import { HyvBaseMapManager } from '../basemaps/registry';
import type { MapDataLayer, MapOptions } from '../description/records';
import { convertJsonToXml } from '../description/write';
import { HyvThematicMap } from './thematic-map';

const square = (x: number, y: number, size: number) =>
  `M${x},${y}L${x + size},${y}L${x + size},${y + size}L${x},${y + size}Z`;

/** Two countries side by side, each 2000 wide, with sea between them. West has two parts. */
export function registerLand(): void {
  const names = { W: ['West', 'Westland'], E: ['East', 'Eastland'] } as const;
  HyvBaseMapManager.registerBaseMapLayer(
    'land',
    'countries',
    { W: [...names.W], E: [...names.E] },
    { W: square(0, 0, 2000), E: square(3000, 0, 2000) },
    null,
    { W: [[0, 0, 2000, 2000]], E: [[3000, 0, 2000, 2000]] },
    0,
  );
  HyvBaseMapManager.registerBaseMapLayer(
    'land',
    'counties',
    { N: ['N', 'North'], S: ['S', 'South'] },
    { N: square(0, 0, 1000), S: square(0, 1000, 1000) },
    { W: 'N,S' },
    null,
    1,
  );
}

/** A map on a touch device, 340 by 240: the land is drawn at 0.06, from 20, 60 to 320, 180. */
export function createMap(
  dataLayers: MapDataLayer[],
  options: MapOptions = {},
  hostWidth = 340,
  isTouched = true,
) {
  vi.spyOn(HyvAgent.getAgent(), 'isTouchDevice').mockReturnValue(isTouched);
  document.body.style.margin = '0';
  registerLand();
  const context = createDrawing('map', hostWidth, 240);
  const heard: HyvBaseComponentEvent[] = [];
  const map = new HyvThematicMap(context, (event) => heard.push(event));
  context.getStage().addChild(map);
  const all: MapOptions = {
    basemap: 'land',
    layers: [{ type: 'area', layer: 'countries', labelType: 'long' }],
    ...options,
  };
  const draw = (width = hostWidth) => map.render(convertJsonToXml({ dataLayers }, all, false), width, 240);
  draw();
  return { context, map, heard, draw, hand: new Hand(), canvas: map.getPanZoomCanvas() };
}
