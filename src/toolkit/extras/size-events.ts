import { eventOf, type HyvDimension } from '../../toolkit';

/** What happens to the size and the controls of a component. */
export class ViewportChangeEvent extends eventOf(
  'viewportChange',
  'getOldDimensions',
  'getNewDimensions',
  'getNativeEvent',
)<[old: HyvDimension, dimensions: HyvDimension, nativeEvent?: Event | null]> {}

export class HyvControlPanelEvent extends eventOf('hyvPZCPExpand', 'getSubType')<[subType: 'show' | 'hide']> {
  static readonly SUBTYPE_SHOW = 'show';
  static readonly SUBTYPE_HIDE = 'hide';
}
