/*
 * Checks the two category handlers on stub items, whose shapes only record the alpha and
 * visibility set on them, and then how HyvBundle picks texts and fills in values.
 */
import { expect, it } from 'vitest';
import {
  HyvBundle,
  HyvCategoryRolloverEvent,
  HyvCategoryRolloverHandler,
  HyvHideShowCategoryEvent,
  HyvHideShowCategoryHandler,
} from '..';
import type { HyvDisplayable } from '../display/displayable';

function createItem(...categories: unknown[]) {
  const shape = {
    alpha: 1,
    visible: true,
    setAlpha: (alpha: number) => Object.assign(shape, { alpha }),
    setVisible: (visible: boolean) => Object.assign(shape, { visible }),
  };
  const getDisplayables = () => [shape as unknown as HyvDisplayable];
  return { shape, item: { getCategories: () => categories, getDisplayables } };
}

it('what belongs to other categories is dimmed, what belongs to a hidden one is gone', () => {
  const all = [createItem('North', 7), createItem('South'), createItem()];
  // A missing item and one without any methods must be passed over.
  const items = [null, {}, ...all.map(({ item }) => item)];
  const alphas = () => all.map(({ shape }) => shape.alpha);
  // The text '7' finds the number 7, and a dim alpha of 0 gives the default 0.35. The item with an
  // empty list of categories belongs to none, so it is dimmed as well.
  HyvCategoryRolloverHandler.processEvent(new HyvCategoryRolloverEvent('categoryRollOver', '7'), items, 0);
  expect(alphas()).toEqual([1, 0.35, 0.35]);
  HyvCategoryRolloverHandler.processEvent(new HyvCategoryRolloverEvent('categoryRollOut', '7'), items);
  expect(alphas()).toEqual([1, 1, 1]);
  HyvHideShowCategoryHandler.processEvent(new HyvHideShowCategoryEvent('hideCategory', 'South'), items);
  expect(all.map(({ shape }) => shape.visible)).toEqual([true, false, true]);
});

it('texts take their values, in the language that is loaded', () => {
  const bundle = new HyvBundle();
  // In a plain replacement text '$&' would stand for the match; here it must come out as it is.
  expect(HyvBundle.format('{1} of {0}, {1}', ['$&', 3])).toBe('3 of $&, 3');
  expect(bundle.getRBString('Group {0}', 0, 'HyvChartBundle.GROUP')).toBe('Group 0');
  Object.assign(globalThis, { HyvChartBundle_RB: { 'HyvChartBundle.GROUP': 'Gruppe {0}' } });
  expect(bundle.getRBString('Group {0}', ['A'], 'HyvChartBundle.GROUP')).toBe('Gruppe A');
  expect(bundle.getRBString('Group {0}', null, 'HyvChartBundle.GROUP')).toBe('Gruppe {0}');
  // The texts are global, so they would otherwise reach tests that run later.
  Object.assign(globalThis, { HyvChartBundle_RB: undefined });
});
