/** The maps' published classes, each under its published name. */
export { HyvBaseMapManager } from './basemaps/registry';
export { HyvPanZoomCanvas } from './canvas/canvas';
export { HyvAbstractComponent } from './canvas/component';
export { HyvPanZoomCanvasEventManager } from './canvas/gestures';
export { HyvKeyboardHandler } from './canvas/keyboard-handler';
export { HyvPanZoomCanvasKeyboardHandler } from './canvas/keys';
export { HyvAbstractPanZoomComponent } from './canvas/pan-zoom-component';
export * from './canvas/size-events';
export { HyvThematicMapParser } from './description/read-map';
export { HyvMapAreaLayer } from './layers/area-layer';
export { HyvMapDataLayer } from './layers/data-layer';
export { HyvMapCustomAreaLayer } from './layers/image-layer';
export { HyvMapLayer } from './layers/map-layer';
export { HyvMapDrillEvent } from './map/drill-event';
export { HyvThematicMapEventManager } from './map/events';
export { HyvThematicMapKeyboardHandler } from './map/keys';
export { HyvThematicMap } from './map/thematic-map';
export { HyvMapArea } from './objects/area';
export { HyvMapDataArea } from './objects/data-area';
export { HyvMapDataObject } from './objects/data-object';
export { HyvMapDataImage } from './objects/image';
export { HyvMapDataMarker } from './objects/marker';
export { HyvMapLabel } from './objects/name';
export { HyvZuxThematicMap } from './page/wrapper';

import { utilityClass } from '../../toolkit';
import * as projections from './basemaps/projections';
import * as converter from './description/write';
import * as defaults from './page/defaults';

/**
 * A namespace import hands utilityClass everything the module exports, so adding or renaming an
 * export in defaults changes what is passed here without an edit to this line. The same goes for
 * the two below.
 */
export const HyvThematicMapDefaults = utilityClass(defaults);
/**
 * The published name is set here and not in the module, which may therefore be renamed or moved as
 * long as this constant keeps its name.
 */
export const HyvThematicMapJsonToXmlConverter = utilityClass(converter);
/**
 * Being a constant, it exists as a value only: TypeScript code can call into it but can't use the
 * name as a type.
 */
export const HyvThematicMapProjections = utilityClass(projections);
