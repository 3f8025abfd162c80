import * as classes from './classes';
import { publishLate } from './late-classes';
import { publishClasses } from './object-model';

/** The host leaves its register under this name before the toolkit takes the name over. */
const published = globalThis as { HyvObj?: Pick<typeof classes.HyvObj, 'owner'> };

classes.HyvObj.owner = published.HyvObj?.owner ?? (globalThis as unknown as Record<string, unknown>);
published.HyvObj = classes.HyvObj;
publishClasses(classes);
publishLate<typeof import('./interaction/scrolling')>('HyvScrollableLegend.js', {
  HyvBaseScroller: 1,
  HyvDownScroller: 1,
  HyvHandle: 1,
  HyvScrollableLegend: 1,
  HyvUpScroller: 1,
});
publishLate<typeof import('./extras')>('HyvExtras.js', {
  HyvAnimMatrixTransformBy: 1,
  HyvAnimMoveTo: 1,
  HyvAnimPopIn: 1,
  HyvAnimPopOut: 1,
  HyvAnimRotateBy: 1,
  HyvAnimRotateTo: 1,
  HyvAnimScaleBy: 1,
  HyvAnimScaleTo: 1,
  HyvAutomationContainer: 1,
  HyvBreadcrumbsDrillEvent: 1,
  HyvButton: 1,
  HyvCategoricalObject: 1,
  HyvCombinedAnimPopIn: 1,
  HyvCombinedAnimPopOut: 1,
  HyvComboBoxEvent: 1,
  HyvComponentKeyboardHandler: 1,
  HyvContextMenuSource: 1,
  HyvControlPanelEvent: 1,
  HyvDnDUtils: 1,
  HyvDragRecognizer: 1,
  HyvDragSource: 1,
  HyvDrillReplaceEvent: 1,
  HyvDropTarget: 1,
  HyvIsolateEvent: 1,
  HyvKeyboardNavigable: 1,
  HyvLegendItemRollOverEvent: 1,
  HyvLineUtils: 1,
  HyvListItemEvent: 1,
  HyvLogEvent: 1,
  HyvLogicalObject: 1,
  HyvMagnifyLens: 1,
  HyvMarkerDef: 1,
  HyvMarkerDefElem: 1,
  HyvMarkerUtils: 1,
  HyvMarqueeHandler: 1,
  HyvMarqueeZoomHandler: 1,
  HyvPopupSource: 1,
  HyvPropMap: 1,
  HyvResizeEvent: 1,
  HyvScrollableContainer: 1,
  HyvScrollbar: 1,
  HyvScrollbarArrow: 1,
  HyvScrollbarBackground: 1,
  HyvScrollbarEvent: 1,
  HyvScrollbarGripper: 1,
  HyvScrollbarThumb: 1,
  HyvScrollEvent: 1,
  HyvSelectable: 1,
  HyvShapeAnimationUtils: 1,
  HyvShapeUtils: 1,
  HyvStringUtils: 1,
  HyvStyleUtils: 1,
  HyvTextFormatted: 1,
  HyvThematicMapDropTarget: 1,
  HyvTooltipSource: 1,
  HyvZOrderManager: 1,
  ViewportChangeEvent: 1,
});
publishLate<
  Pick<typeof import('./maps'), 'HyvKeyboardHandler' | 'HyvMaximizeSizeEvent' | 'HyvRestoreSizeEvent'>
>('HyvThematicMap.js', { HyvKeyboardHandler: 1, HyvMaximizeSizeEvent: 1, HyvRestoreSizeEvent: 1 });
