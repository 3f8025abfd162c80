import * as classes from './classes';
import { publishLate } from './late-classes';
import { publishClasses } from './object-model';

/** The host leaves its register under this name before the toolkit takes the name over. */
const published = globalThis as { HyvObj?: Pick<typeof classes.HyvObj, 'owner'> };

classes.HyvObj.owner = published.HyvObj?.owner ?? (globalThis as unknown as Record<string, unknown>);
published.HyvObj = classes.HyvObj;
publishClasses(classes);
publishLate('js/toolkit/HyvScrollableLegend.js', [
  'HyvBaseScroller',
  'HyvDownScroller',
  'HyvHandle',
  'HyvScrollableLegend',
  'HyvUpScroller',
]);
publishLate('js/toolkit/HyvExtras.js', [
  'HyvAutomationContainer',
  'HyvBreadcrumbsDrillEvent',
  'HyvButton',
  'HyvCategoricalObject',
  'HyvComboBoxEvent',
  'HyvContextMenuSource',
  'HyvControlPanelEvent',
  'HyvDnDUtils',
  'HyvDragRecognizer',
  'HyvDragSource',
  'HyvDrillReplaceEvent',
  'HyvDropTarget',
  'HyvIsolateEvent',
  'HyvKeyboardNavigable',
  'HyvLegendItemRollOverEvent',
  'HyvLineUtils',
  'HyvListItemEvent',
  'HyvLogEvent',
  'HyvLogicalObject',
  'HyvMarkerDef',
  'HyvMarkerDefElem',
  'HyvMarkerUtils',
  'HyvMarqueeHandler',
  'HyvMarqueeZoomHandler',
  'HyvMaximizeSizeEvent',
  'HyvPopupSource',
  'HyvPropMap',
  'HyvResizeEvent',
  'HyvRestoreSizeEvent',
  'HyvScrollableContainer',
  'HyvScrollbar',
  'HyvScrollbarArrow',
  'HyvScrollbarBackground',
  'HyvScrollbarEvent',
  'HyvScrollbarGripper',
  'HyvScrollbarThumb',
  'HyvScrollEvent',
  'HyvSelectable',
  'HyvShapeAnimationUtils',
  'HyvShapeUtils',
  'HyvStringUtils',
  'HyvStyleUtils',
  'HyvTooltipSource',
  'HyvZOrderManager',
  'ViewportChangeEvent',
]);
