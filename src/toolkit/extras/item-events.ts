import { eventOf } from '../../toolkit';

/** What happens to single items and rows; outside functions send and read most of these. */
export class HyvDrillReplaceEvent extends eventOf('drillReplace', 'getId')<[id: unknown]> {}

export class HyvBreadcrumbsDrillEvent extends eventOf('breadcrumbsDrill', 'getId')<[id: unknown]> {}

export class HyvIsolateEvent extends eventOf('isolate', 'getIsolatedRows')<[rows: unknown]> {}

export class HyvListItemEvent extends eventOf(
  'listItemShowHide',
  'getListItemId',
  'getAttributeGroupId',
  'getShowHide',
  'getNativeEvent',
)<[listItemId: unknown, attributeGroupId: unknown, showHide: 'show' | 'hide', nativeEvent?: Event | null]> {
  static readonly SHOW = 'show';
  static readonly HIDE = 'hide';
}

export class HyvLegendItemRollOverEvent extends eventOf(
  'legendItemRollOver',
  'getListItemId',
  'getAttributeGroupId',
  'getHideAttributes',
  'getMouseState',
  'getNativeEvent',
)<
  [
    listItemId: unknown,
    attributeGroupId: unknown,
    hideAttributes: unknown,
    mouseState: 'mouseover' | 'mouseout',
    nativeEvent?: Event | null,
  ]
> {
  static readonly MOUSEOVER = 'mouseover';
  static readonly MOUSEOUT = 'mouseout';
}

export class HyvLogEvent extends eventOf('log', 'getLogType', 'getLevel', 'getMessage')<
  [logType: 'performance' | 'log', level: number, message: string]
> {
  static readonly PERFORMANCE = 'performance';
  static readonly LOG = 'log';
}
