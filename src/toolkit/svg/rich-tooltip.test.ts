/*
 * Checks which popups the rich tooltip managers of two drawings show, by listing the rectangles in
 * them in document order. Each drawing has a popup of its own, found again by its id.
 */
import { afterEach, expect, it } from 'vitest';
import { HyvRect } from '../../toolkit';
import type { HyvSvgContext } from './context';
import { createDrawing } from './drawing.fixture';
import type { HyvHtmlRichTooltipManager } from './rich-tooltip';

afterEach(() => document.body.replaceChildren());

/**
 * Supplies just the root and the size that the manager asks for; the width of 30 comes back on the
 * popup's svg.
 */
function createPopup(context: HyvSvgContext, id: string) {
  const root = new HyvRect(context, 0, 0, 30, 20, id);
  return { getRootDisplayable: () => root, getDisplayWidth: () => 30, getDisplayHeight: () => 20 };
}

function show(context: HyvSvgContext, id: string): HyvHtmlRichTooltipManager {
  const manager = context.getImplFactory().newRichTooltipManager(`tip${context.getStage().getId()}`);
  manager.showRichElement(10, 10, createPopup(context, id));
  return manager;
}

const getShown = () => [...document.querySelectorAll('#tooltipStage_stage rect')].map(({ id }) => id);

it('shows one drawing at a time, in the popup of its component', () => {
  const [here, there] = [createDrawing('here'), createDrawing('there')];
  show(here, 'first');
  show(there, 'other');
  const tip = document.querySelector('#tiphere_svg_stage');
  expect([getShown(), tip?.querySelector('svg')?.getAttribute('width')]).toEqual([['first', 'other'], '30']);

  // A component that is made anew finds the popup of the one before it.
  const manager = show(here, 'second');
  expect(getShown()).toEqual(['second', 'other']);
  manager.hideTooltip();
  expect(getShown()).toEqual(['other']);

  // With its popup gone from the page, the manager has to make another. That one stands after the
  // other drawing's, so the order changes.
  tip?.remove();
  manager.showRichElement(10, 10, createPopup(here, 'third'));
  expect(getShown()).toEqual(['other', 'third']);
  // Releasing a drawing must take its popup's content away too, and leave the other drawing's
  // alone.
  here.release();
  expect(getShown()).toEqual(['other']);
});
