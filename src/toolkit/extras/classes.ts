/** What no tag of ours draws with, but functions of an application may, each under its published name. Some files hold nothing else. */
export { HyvButton } from './button';
export * from './contracts';
export { HyvComboBoxEvent, HyvResizeEvent, HyvScrollbarEvent, HyvScrollEvent } from './control-events';
export { HyvDnDUtils, HyvDragRecognizer, HyvDragSource, HyvDropTarget } from './drag';
export * from './item-events';
export { HyvMagnifyLens } from './lens';
export { HyvThematicMapDropTarget } from './map-drop-target';
export { HyvMarkerDef, HyvMarkerDefElem } from './markers/definition';
export { HyvMarqueeHandler, HyvMarqueeZoomHandler } from './marquee';
export * from './pop';
export { HyvPropMap } from './prop-map';
export { HyvScrollbarArrow } from './scrolling/arrow';
export { HyvScrollableContainer } from './scrolling/container';
export { HyvScrollbarGripper } from './scrolling/gripper';
export { HyvScrollbar } from './scrolling/scrollbar';
export { HyvScrollbarThumb } from './scrolling/thumb';
export { HyvScrollbarBackground } from './scrolling/track';
export * from './size-events';
export { HyvTextFormatted } from './text-formatted';
export * from './transform-animations';

import { _getShapeOutlineHelper, getShapeOutline, markerTemplates, utilityClass } from '../../toolkit';
import * as svgElements from './import/svg-elements';
import { convertSvg } from './import/svg-elements';
import * as transitions from './import/transitions';
import * as lines from './lines';
import * as customMarkers from './markers/custom-markers';
import * as strings from './string-utils';
import * as styles from './styles/style-utils';

export const HyvLineUtils = utilityClass(lines);
export const HyvMarkerUtils = utilityClass({ ...markerTemplates, ...customMarkers });
export const HyvShapeAnimationUtils = utilityClass({ ...transitions, convertSvg });
export const HyvShapeUtils = utilityClass({ _getShapeOutlineHelper, getShapeOutline, ...svgElements });
export const HyvStringUtils = utilityClass(strings);
export const HyvStyleUtils = utilityClass(styles);
