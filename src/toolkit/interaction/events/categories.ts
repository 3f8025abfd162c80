/*
 * Defines events that carry a category of data items, kept as it was given, with a type argument
 * that limits each exported class to its own two type names.
 */
import { HyvBaseComponentEvent } from './component-event';

class CategoryEvent<Type extends string> extends HyvBaseComponentEvent {
  constructor(
    type: Type,
    private readonly __category: unknown,
  ) {
    super(type);
  }

  /**
   * The category is untyped, so whoever compares it has to settle whether '7' and 7 are equal.
   */
  getCategory(): unknown {
    return this.__category;
  }
}

/** The pointer has reached or left a category of data items. */
export class HyvCategoryRolloverEvent extends CategoryEvent<'categoryRollOver' | 'categoryRollOut'> {
  static readonly TYPE_OVER = 'categoryRollOver';
  static readonly TYPE_OUT = 'categoryRollOut';
}

export class HyvHideShowCategoryEvent extends CategoryEvent<'hideCategory' | 'showCategory'> {
  static readonly TYPE_HIDE = 'hideCategory';
  static readonly TYPE_SHOW = 'showCategory';
}
