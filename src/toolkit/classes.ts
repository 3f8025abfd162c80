/** The toolkit's published classes, each under its published name. */
export { HyvAgent, HyvAgentImpl, HyvSafariAgent, HyvSafariMobileAgent } from './agent/agent';
export { HyvAnimator } from './animation/animator';
export { HyvBaseAnimation, HyvCustomAnimation } from './animation/effects/base-animation';
export {
  HyvCombinedAnimConveyor,
  HyvCombinedAnimCube,
  HyvCombinedAnimFade,
  HyvCombinedAnimFlip,
  HyvCombinedAnimMoveBy,
  HyvCombinedAnimPopIn,
  HyvCombinedAnimPopOut,
  HyvCombinedAnimScaleFade,
} from './animation/effects/combined';
export { HyvAnimConveyorIn, HyvAnimConveyorOut } from './animation/effects/conveyor';
export { HyvAnimFadeIn, HyvAnimFadeOut } from './animation/effects/fade';
export {
  HyvAnimCubeIn,
  HyvAnimCubeOut,
  HyvAnimFlipIn,
  HyvAnimFlipOut,
} from './animation/effects/flip';
export { HyvAnimPopIn, HyvAnimPopOut } from './animation/effects/pop';
export { HyvAnimScaleFadeIn, HyvAnimScaleFadeOut } from './animation/effects/scale-fade';
export {
  HyvAnimMatrixTransformBy,
  HyvAnimMoveBy,
  HyvAnimMoveTo,
  HyvAnimRotateBy,
  HyvAnimRotateTo,
  HyvAnimScaleBy,
  HyvAnimScaleTo,
} from './animation/effects/transform';
export { HyvParallelPlayable, HyvSequentialPlayable } from './animation/groups';
export { HyvPlayable } from './animation/playable';
export { HyvScheduled } from './animation/scheduled';
export { HyvScheduler } from './animation/scheduler';
export { HyvTimer } from './animation/timer';
export { HyvContext } from './context/context';
export { HyvHostExt } from './context/host-ext';
export { HyvImplFactory } from './context/impl-factory';
export { HyvContainer } from './display/container';
export { HyvDisplayable } from './display/displayable';
export { HyvIterator } from './display/iterator';
export { HyvStage } from './display/stage';
export { HyvBaseEvent } from './events/base-event';
export { HyvKeyboardEvent } from './events/keyboard-event';
export { HyvMouseEvent } from './events/mouse-event';
export { HyvTouch, HyvTouchEvent } from './events/touch';
export { HyvSelectionEffectTransferObj } from './feedback/deferred-paint';
export { HyvBaseDrawEffect, HyvBevel, HyvGlow, HyvShadow } from './feedback/draw-effects';
export { HyvSelectableArc, HyvSelectablePath, HyvSelectablePolygon } from './feedback/selectable-shape';
export { HyvSelectionEffectUtils } from './feedback/selection-feedback';
export { HyvMatrix } from './geometry/matrix';
export { HyvDimension, HyvPoint, HyvRectangle } from './geometry/values';
export { HyvDataAnimationHandler } from './interaction/animation/data-change';
export { HyvBlackBoxAnimationHandler } from './interaction/animation/transitions';
export { HyvBundle } from './interaction/bundle';
export { HyvCategoryRolloverHandler, HyvHideShowCategoryHandler } from './interaction/categories';
export { HyvCategoryRolloverEvent, HyvHideShowCategoryEvent } from './interaction/events/categories';
export { HyvBaseComponentEvent } from './interaction/events/component-event';
export {
  HyvActionEvent,
  HyvClientBehaviorEvent,
  HyvContextMenuEvent,
  HyvContextMenuSelectEvent,
  HyvHidePopupEvent,
  HyvSelectionEvent,
  HyvSetPropertyEvent,
  HyvShowPopupEvent,
  HyvValueChangeEvent,
} from './interaction/events/host';
export {
  HyvActionTooltipEvent,
  HyvComponentTouchEvent,
} from './interaction/events/internal';
export { HyvMapActionEvent } from './interaction/events/map-action';
export {
  HyvPanEvent,
  HyvZoomEvent,
} from './interaction/events/view';
export { HyvKeyboardHandler } from './interaction/keyboard/handler';
export { HyvSimpleObjPeer } from './interaction/logical-object';
export { HyvEventManager } from './interaction/manager/event-manager';
export { HyvClientBehaviorHandler, HyvPopupBehaviorHandler } from './interaction/popups/behaviour-handlers';
export { HyvClientBehavior, HyvShowPopupBehavior } from './interaction/popups/behaviours';
export { HyvContextMenuHandler, HyvContextMenuItem } from './interaction/popups/context-menu';
export { HyvMagnifyLens } from './interaction/popups/lens';
export { HyvCustomTooltip } from './interaction/popups/popup-drawing';
export { HyvCustomTooltipEventHandler } from './interaction/popups/popup-events';
export { HyvContextMenuTooltipItem, HyvCustomTooltipItem } from './interaction/popups/popup-items';
export { HyvCustomTooltipManager } from './interaction/popups/popup-manager';
export { HyvSelectionHandler } from './interaction/selection';
export { HyvTouchManager } from './interaction/touch/touch-manager';
export { HyvLockable } from './lockable';
export { HyvSelectableLineMarker } from './markers/line-marker';
export { HyvMarker } from './markers/marker';
export { HyvObj } from './object-model';
export { HyvClipPath } from './paint/clip-path';
export { HyvFill } from './paint/fill';
export { HyvFont } from './paint/font';
export { HyvGradientFill, HyvLinearGradientFill, HyvRadialGradientFill } from './paint/gradient-fills';
export { HyvGradientStroke, HyvLinearGradientStroke } from './paint/gradient-strokes';
export { HyvImageFill } from './paint/image-fill';
export { HyvPatternFill } from './paint/pattern-fill';
export { HyvSolidFill } from './paint/solid-fill';
export { HyvSolidStroke } from './paint/solid-stroke';
export { HyvStroke } from './paint/stroke';
export { HyvGraphEventHandler } from './series/graph-event-handler';
export { HyvChartSeriesFocusHandler, HyvSeriesFocusHandler } from './series/series-focus';
export {
  HyvChartSeriesRolloverHandler,
  HyvLegendSeriesRolloverHandler,
  HyvSeriesRolloverHandler,
} from './series/series-rollover';
export { HyvArc } from './shapes/arc';
export { HyvCircle } from './shapes/circle';
export { HyvImage } from './shapes/image';
export { HyvLine } from './shapes/line';
export { HyvOval } from './shapes/oval';
export { HyvPath } from './shapes/path';
export { HyvPolygon } from './shapes/polygon';
export { HyvPolyline } from './shapes/polyline';
export { HyvRect } from './shapes/rect';
export { HyvShape } from './shapes/shape';
export { HyvCSSGradient, HyvLinearGradient } from './styles/css-gradient';
export { HyvCSSStyle } from './styles/css-style';
export { HyvText } from './text/text';
export { HyvTextArea } from './text/text-area';
export { HyvTextFormatted } from './text/text-formatted';
export { HyvHtmlTooltipManager } from './tooltips/html-tooltip-manager';
export { HyvDomXmlNode, HyvXmlNode } from './xml/xml-node';
export { HyvDomXmlParser, HyvXmlParser } from './xml/xml-parser';

import * as easing from './animation/easing';
import * as interpolators from './animation/interpolate';
import * as lineInterpolators from './animation/interpolate-lines';
import * as arrays from './array-utils';
import * as channels from './colors/channels';
import { getColorFromName } from './colors/color-names';
import * as derivedColors from './colors/derived-colors';
import * as hsv from './colors/hsv';
import * as measure from './display/measure';
import * as events from './events/event-dispatcher';
import * as math from './geometry/math';
import * as paths from './geometry/path-utils';
import * as polygons from './geometry/polygon-utils';
import * as rectangles from './geometry/rectangles';
import * as layout from './layout/layout-utils';
import { createMarkerGradient } from './markers/marker-gradient';
import { utilityClass } from './object-model';
import * as json from './options/json-utils';
import * as images from './shapes/image-loader';
import * as gradientText from './styles/gradient-text';
import * as text from './text/text-utils';

export const HyvArrayUtils = utilityClass(arrays);
export const HyvColorUtils = utilityClass({ getColorFromName, ...channels, ...derivedColors, ...hsv });
export const HyvDisplayableUtils = utilityClass(measure);
export const HyvEasing = utilityClass(easing);
export const HyvEventDispatcher = utilityClass(events);
export const HyvGeomUtils = utilityClass(rectangles);
export const HyvGradientParser = utilityClass(gradientText);
export const HyvImageLoader = utilityClass(images);
export const HyvInterpolator = utilityClass({ ...interpolators, ...lineInterpolators });
export const HyvJSONUtils = utilityClass(json);
export const HyvLayoutUtils = utilityClass(layout);
export const HyvMarkerGradient = utilityClass({ createMarkerGradient });
export const HyvMath = utilityClass(math);
export const HyvPathUtils = utilityClass(paths);
export const HyvPolygonUtils = utilityClass(polygons);
export const HyvTextUtils = utilityClass(text);
