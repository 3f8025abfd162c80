/*
 * Runs the selection feedback on a real SVG drawing and compares what the page's elements show.
 * createBar makes a bar of the wanted selection type, and look reads its paint. Paint may wait for
 * a timer of zero delay, so the timers are faked: a test can make several changes as one event,
 * and look then lets the waiting paint through.
 */
import { afterEach, beforeEach, expect, onTestFinished, test, vi } from 'vitest';
import {
  HyvGlow,
  HyvSelectablePath,
  HyvSelectablePolygon,
  HyvSelectionEffectTransferObj,
  HyvSelectionEffectUtils,
  HyvSolidFill,
  HyvSolidStroke,
} from '..';
import type { HyvShape } from '../shapes/shape';
import { createDrawing } from '../svg/drawing.fixture';
import { getPeer } from '../svg/elements';

const { SEL_TYPE_STROKE_FILTERS, SEL_TYPE_STROKE_NO_FILTERS } = HyvSelectionEffectUtils;

// The default selection type is shared by all tests and createBar changes it, so it is put back
// after each one, along with the real timers.
beforeEach(() => {
  vi.useFakeTimers();
  onTestFinished(() => {
    vi.useRealTimers();
    HyvSelectionEffectUtils.DEFAULT_SEL_TYPE = SEL_TYPE_STROKE_FILTERS;
  });
});
afterEach(() => document.body.replaceChildren());

function createBar(type: number): HyvSelectablePolygon {
  const context = createDrawing();
  // Must come before the bar is built, because a shape reads the default only once, in its field
  // initializer.
  HyvSelectionEffectUtils.DEFAULT_SEL_TYPE = type;
  const bar = new HyvSelectablePolygon(context, [0, 0, 20, 0, 20, 50, 0, 50], 'bar');
  bar.setFill(new HyvSolidFill('#3366cc'));
  bar.setStroke(new HyvSolidStroke('#dddddd'));
  bar.setDataColor('#3366cc');
  context.getStage().addChild(bar);
  return bar;
}

/** Fill, stroke and its width, as the page has them. */
function look(shape: HyvShape): string {
  // Without this the attributes would still show the paint from before the event.
  vi.runAllTimers();
  const element = getPeer(shape).getElem();
  return ['fill', 'stroke', 'stroke-width'].map((name) => element.getAttribute(name)).join(' ');
}

const own = 'rgb(51,102,204) #dddddd 1';

test('the border colour is the full colour of the same hue', () => {
  // '#3366cc' has a brightness of 80, below 95, so it goes up to 100 and gives 0,85,255. '#ff8000'
  // is at 100 already and goes down to 75, which makes 191 of 255.
  const cases = [
    ['#3366cc', 'rgb(0,85,255)'],
    ['#ff8000', 'rgb(191,95,0)'],
    ['#ff0000', 'rgb(191,0,0)'],
    ['#888888', 'rgb(0,0,0)'],
    ['#ffffff', 'rgb(0,0,0)'],
    ['unknown', 'rgb(0,0,0)'],
  ];
  expect(cases.map(([color]) => HyvSelectionEffectUtils.getSelectingBorderColor(color))).toEqual(
    cases.map(([, border]) => border),
  );
});

test('without filters a selected bar turns white, and its first look comes back', () => {
  const bar = createBar(SEL_TYPE_STROKE_NO_FILTERS);
  const first = getPeer(bar).getElem().outerHTML;
  const looks = [look(bar)];
  const steps = [
    () => bar.showHoverEffect(),
    () => bar.setSelected(true),
    () => bar.hideHoverEffect(),
    () => bar.showHoverEffect(),
    () => bar.setSelected(false),
    () => bar.hideHoverEffect(),
  ];
  for (const step of steps) {
    step();
    looks.push(look(bar));
  }
  // A hover over the selected bar changes the stroke alone, so the fill stays white. Deselecting
  // under the pointer brings back the fill but keeps the hover stroke until the pointer leaves.
  expect(looks).toEqual([
    own,
    'rgb(51,102,204) rgb(0,85,255) 1.5',
    '#ffffff #3366cc 1',
    '#ffffff #3366cc 1',
    '#ffffff rgb(0,85,255) 1.5',
    'rgb(51,102,204) rgb(0,85,255) 1.5',
    own,
  ]);
  // The whole markup is compared, so an attribute left behind by the feedback would show up too.
  expect(getPeer(bar).getElem().outerHTML).toBe(first);
});

test('all changes of one event are painted, and painted once', () => {
  const bar = createBar(SEL_TYPE_STROKE_NO_FILTERS);
  // The spy comes after createBar, so the bar's first fill isn't counted.
  const setFill = vi.spyOn(bar, 'setFill');
  bar.setSelected(true);
  bar.showHoverEffect();
  expect(look(bar)).toBe('#ffffff rgb(0,85,255) 1.5');
  bar.setSelected(false);
  bar.hideHoverEffect();
  bar.showHoverEffect();
  expect(look(bar)).toBe('rgb(51,102,204) rgb(0,85,255) 1.5');
  // Once for each look. The hover's update replaces the waiting one of the selection and takes its
  // white fill along; in the second round the bar's own fill is passed on in the same way.
  expect(setFill).toHaveBeenCalledTimes(2);
});

test('with filters a selected bar glows and keeps its fill', () => {
  const bar = createBar(SEL_TYPE_STROKE_FILTERS);
  bar.setSelected(true);
  // The three effects are two glows and a shadow.
  expect([look(bar), bar.getNumDrawEffects()]).toEqual([own, 3]);
  expect(getPeer(bar).getElem().closest('[filter]')).not.toBeNull();
  bar.setSelected(false);
  expect(bar.getNumDrawEffects()).toBe(0);

  // The effects made for the first selection are used again, but the shadow is passed over, which
  // leaves two.
  bar.setSelectedShadow(false);
  bar.setSelected(true);
  expect(bar.getNumDrawEffects()).toBe(2);
  HyvSelectionEffectUtils.DestroySelectionEffects(bar);
  expect(bar.getNumDrawEffects()).toBe(0);
});

test('an application changes a step of the feedback', () => {
  const bar = createBar(SEL_TYPE_STROKE_NO_FILTERS);
  // The utility object is shared, so the first function is kept, both to be called below and to be
  // put back at the end.
  const turnWhite = HyvSelectionEffectUtils.ApplySelectionNoFilters;
  onTestFinished(() => {
    HyvSelectionEffectUtils.ApplySelectionNoFilters = turnWhite;
  });
  HyvSelectionEffectUtils.ApplySelectionNoFilters = (shape, dataColor) => {
    // Has to run first, as it sets a white fill that the next line replaces.
    turnWhite(shape, dataColor);
    shape._savedSelectionFill = new HyvSolidFill('#ffffcc');
  };
  bar.setSelected(true);
  const looks = [look(bar)];
  // The feedback paints from its saved fill, so a fill that is changed in between is painted over.
  bar.setFill(null);
  HyvSelectionEffectUtils.ApplySelectionStrokeFill(bar);
  expect([...looks, look(bar)]).toEqual(['rgb(255,255,204) #3366cc 1', 'rgb(255,255,204) #3366cc 1']);
});

test('an application paints at once or after the event, and what is painted later comes last', () => {
  const bar = createBar(SEL_TYPE_STROKE_NO_FILTERS);
  const paint = (color: string, mayWait: boolean) => {
    const update = new HyvSelectionEffectTransferObj();
    // An update built without arguments applies nothing, so the flag is set by hand along with the
    // fill.
    Object.assign(update, { _fill: new HyvSolidFill(color), _applyFill: true });
    HyvSelectionEffectUtils.PerformStrokeFillUpdate(bar, update, mayWait);
    return getPeer(bar).getElem().getAttribute('fill');
  };
  const first = getPeer(bar).getElem().getAttribute('fill');
  // Red waits, so the fill is unchanged at first. The paint that may not wait lets red through
  // before lime, and stops red's timer, so that red can't come back later.
  expect([paint('red', true), paint('lime', false)]).toEqual([first, 'rgb(0,255,0)']);
  expect(look(bar)).toBe('rgb(0,255,0) #dddddd 1');
});

test('an effect that is put in again keeps its place and its name', () => {
  const bar = createBar(SEL_TYPE_STROKE_FILTERS);
  const glow = new HyvGlow('red');
  const copy = glow.clone();
  bar.addDrawEffect(glow);
  bar.addDrawEffect(copy);
  HyvSelectionEffectUtils.applyDrawEffect(bar, glow);
  // The copy has the same id as the glow, yet each is found at its own index.
  expect([bar.getDrawEffectIndex(glow), bar.getDrawEffectIndex(copy)]).toEqual([0, 1]);
  expect([copy._Id, copy._rgba, copy.isLocked(), glow.clone().isLocked()]).toEqual([
    glow._Id,
    'red',
    true,
    false,
  ]);
});

test('related shapes follow, and the manager hears when a shape rises and falls', () => {
  const bar = createBar(SEL_TYPE_STROKE_NO_FILTERS);
  const near = new HyvSelectablePath(bar.getContext(), 'M0,0L5,5', 'near');
  const far = new HyvSelectablePath(bar.getContext(), 'M0,0L5,5', 'far');
  bar.addRelatedObject(near);
  near.addRelatedObject(far);
  const moves: string[] = [];
  bar.setZOrderManager({
    bringToFrontOfSelection: (shape) => moves.push(`front ${shape.getId()}`),
    pushToBackOfSelection: (shape) => moves.push(`back ${shape.getId()}`),
  });
  bar.showHoverEffect();
  bar.setSelected(true);
  bar.setSelected(true);
  // Feedback goes one step only: near follows bar, but doesn't pass it on to far.
  expect([near.isSelected(), near.isHoverEffectShown(), far.isSelected()]).toEqual([true, true, false]);
  bar.hideHoverEffect();
  // The repeated selection is no change and moves nothing. The bar isn't pushed back when the
  // pointer leaves, because it is still selected.
  expect(moves).toEqual(['front bar', 'front bar']);
  bar.setSelected(false);
  bar.setZorder(false);
  bar.showHoverEffect();
  expect(moves).toEqual(['front bar', 'front bar', 'back bar']);
});
