/*
 * Lets category events change the shapes of data items. Both handlers ask getShapes for the shapes
 * to change, but from opposite sides: a rollover changes those outside the event's category, while
 * hiding and showing change those inside it.
 */
import { indexOf } from '../array-utils';
import type { HyvDisplayable } from '../display/displayable';
import { utilityClass } from '../object-model';
import { HyvCategoryRolloverEvent, HyvHideShowCategoryEvent } from './events/categories';
import type { LogicalObject } from './logical-object';

type Items = (LogicalObject | null | undefined)[] | null;

const DIM_ALPHA = 0.35;

/** The shapes of the items that belong to a category, or those of the others. */
function getShapes(items: Items | undefined, category: unknown, belong: boolean): HyvDisplayable[] {
  // Items that give no categories are left out either way; an empty list counts as belonging to
  // others.
  return (items ?? []).flatMap((item) => {
    const categories = item?.getCategories?.();
    const chosen = categories && indexOf(categories, category) >= 0 === belong;
    return (chosen && item?.getDisplayables?.()) || [];
  });
}

export const HyvCategoryRolloverHandler = utilityClass({
  /** While the pointer is on a category, what belongs to others is dimmed. */
  processEvent(event?: HyvCategoryRolloverEvent | null, items?: Items, dimAlpha?: number | null): void {
    if (event) {
      // A dimAlpha of 0 falls back to 0.35 like a missing one. Leaving sets 1, not the alpha that
      // a shape had before.
      const alpha = event.getType() === HyvCategoryRolloverEvent.TYPE_OVER ? dimAlpha || DIM_ALPHA : 1;
      for (const shape of getShapes(items, event.getCategory(), false)) {
        shape.setAlpha(alpha);
      }
    }
  },
});

export const HyvHideShowCategoryHandler = utilityClass({
  processEvent(event?: HyvHideShowCategoryEvent | null, items?: Items): void {
    if (event) {
      // Any type but 'hideCategory' makes the shapes visible.
      const visible = event.getType() !== HyvHideShowCategoryEvent.TYPE_HIDE;
      for (const shape of getShapes(items, event.getCategory(), true)) {
        shape.setVisible(visible);
      }
    }
  },
});
