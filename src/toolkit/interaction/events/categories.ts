import { HyvBaseComponentEvent } from './component-event';

type RolloverType = 'categoryRollOver' | 'categoryRollOut';
type HideShowType = 'hideCategory' | 'showCategory';

/** The pointer has reached or left a category of data items. */
export class HyvCategoryRolloverEvent extends HyvBaseComponentEvent {
  static readonly TYPE_OVER = 'categoryRollOver';
  static readonly TYPE_OUT = 'categoryRollOut';

  constructor(
    type: RolloverType,
    private readonly category: unknown,
  ) {
    super(type);
  }

  getCategory(): unknown {
    return this.category;
  }
}

export class HyvHideShowCategoryEvent extends HyvBaseComponentEvent {
  static readonly TYPE_HIDE = 'hideCategory';
  static readonly TYPE_SHOW = 'showCategory';

  constructor(
    type: HideShowType,
    private readonly category: unknown,
  ) {
    super(type);
  }

  getCategory(): unknown {
    return this.category;
  }
}
