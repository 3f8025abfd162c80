/** What no tag of ours draws with, but functions of an application may, each under its published name. */
export { HyvButton } from './button';
export {
  HyvAutomationContainer,
  HyvCategoricalObject,
  HyvContextMenuSource,
  HyvKeyboardNavigable,
  HyvLogicalObject,
  HyvPopupSource,
  HyvSelectable,
  HyvTooltipSource,
  HyvZOrderManager,
} from './contracts';
export { HyvComboBoxEvent, HyvResizeEvent, HyvScrollbarEvent, HyvScrollEvent } from './control-events';
export { HyvDnDUtils, HyvDragRecognizer, HyvDragSource, HyvDropTarget } from './drag';
export {
  HyvBreadcrumbsDrillEvent,
  HyvDrillReplaceEvent,
  HyvIsolateEvent,
  HyvLegendItemRollOverEvent,
  HyvListItemEvent,
  HyvLogEvent,
} from './item-events';
export { HyvMarqueeHandler, HyvMarqueeZoomHandler } from './marquee';
export { HyvScrollbarArrow } from './scrolling/arrow';
export { HyvScrollableContainer } from './scrolling/container';
export { HyvScrollbarGripper } from './scrolling/gripper';
export { HyvScrollbar } from './scrolling/scrollbar';
export { HyvScrollbarThumb } from './scrolling/thumb';
export { HyvScrollbarBackground } from './scrolling/track';

import { _getShapeOutlineHelper, getShapeOutline, utilityClass } from '../../toolkit';
import * as svgElements from './import/svg-elements';
import * as transitions from './import/transitions';
import * as styles from './styles/style-utils';

export const HyvShapeAnimationUtils = utilityClass({ ...transitions, convertSvg: svgElements.convertSvg });
export const HyvShapeUtils = utilityClass({ _getShapeOutlineHelper, getShapeOutline, ...svgElements });
export const HyvStyleUtils = utilityClass(styles);
