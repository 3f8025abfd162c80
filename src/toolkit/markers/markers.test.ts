import { afterEach, beforeEach, expect, onTestFinished, test, vi } from 'vitest';
import {
  type HyvContainer,
  type HyvContext,
  HyvDomXmlParser,
  type HyvLinearGradientFill,
  HyvMarker,
  HyvMarkerGradient,
  type HyvPath,
  HyvRadialGradientFill,
  HyvSelectableLineMarker,
  HyvSelectionEffectUtils,
  HyvSolidFill,
  HyvSolidStroke,
  type HyvXmlNode,
} from '..';
import { HyvMarkerUtils } from '../extras';
import { createDrawing } from '../svg/drawing.fixture';
import { getPeer } from '../svg/elements';

const { SEL_TYPE_STROKE_FILTERS, SEL_TYPE_STROKE_NO_FILTERS } = HyvSelectionEffectUtils;
let context: HyvContext;

beforeEach(() => {
  vi.useFakeTimers();
  context = createDrawing();
  onTestFinished(() => {
    vi.useRealTimers();
    HyvMarkerUtils.clearCached(context);
  });
});
afterEach(() => document.body.replaceChildren());

function show<Marker extends HyvMarker>(marker: Marker, selectionType: number): Marker {
  marker.setSelectionType(selectionType);
  marker.setFill(new HyvSolidFill('#3366cc'));
  marker.setDataColor('#3366cc');
  context.getStage().addChild(marker);
  return marker;
}

function look(marker: HyvMarker): string {
  const element = getPeer(marker).getElem();
  return ['fill', 'stroke', 'stroke-width'].map((name) => element.getAttribute(name)).join(' ');
}

function define(text: string): void {
  HyvMarkerUtils.createMarkerDef(context, new HyvDomXmlParser().parse(text) as HyvXmlNode);
}

test('a marker is drawn after its type and into its scaled box', () => {
  const names = ['tu', 'roundedRectangle', 'Circle', 'constructor'];
  expect(names.map(HyvMarker.convertShapeString)).toEqual([3, 7, -1, -1]);
  const unknown = new HyvMarker(context, 'constructor', 1, 2, 10, 4, 'm', 2);
  expect([unknown.getType(), unknown.getSize()]).toEqual([HyvMarker.SQUARE, 20]);
  expect(unknown.getDimensions()).toMatchObject({ x: 1, y: 2, w: 20, h: 4 });
});

test('the human figure has its size although it is first drawn in a closed panel', () => {
  document.body.style.display = 'none';
  const marker = show(new HyvMarker(context, HyvMarker.HUMAN, 0, 0, 20, 20), SEL_TYPE_STROKE_FILTERS);
  document.body.style.display = '';
  const { height, width } = getPeer(marker).getElem().getBBox();
  expect([height.toFixed(1), width.toFixed(1)]).toEqual(['20.0', '7.6']);
});

test('without filters a finger lets the outline pulse, and the first look comes back', () => {
  const marker = show(new HyvMarker(context, HyvMarker.CIRCLE, 0, 0, 9, 9), SEL_TYPE_STROKE_NO_FILTERS);
  const first = getPeer(marker).getElem().outerHTML;
  marker.setSelected(true);
  expect(look(marker)).toBe('#ffffff #3366cc 1.5');
  marker.showHoverEffect();
  expect(look(marker)).toBe('#ffffff rgb(0,85,255) 1.5');
  const swollen = [1000, 1000, 1000].map((time) => {
    vi.advanceTimersByTime(time);
    return marker.GetStrokeWidth() > 3;
  });
  expect(swollen).toEqual([true, false, true]);
  marker.hideHoverEffect();
  vi.advanceTimersByTime(100);
  expect([look(marker), vi.getTimerCount()]).toEqual(['#ffffff #3366cc 1.5', 0]);
  marker.setSelected(false);
  expect(getPeer(marker).getElem().outerHTML).toBe(first);
});

test('the outline keeps still for users who want no motion', () => {
  vi.stubGlobal('matchMedia', () => ({ matches: true }));
  onTestFinished(() => {
    vi.unstubAllGlobals();
  });
  const marker = show(new HyvMarker(context, HyvMarker.CIRCLE, 0, 0, 9, 9), SEL_TYPE_STROKE_NO_FILTERS);
  marker.showHoverEffect();
  expect([marker.GetStrokeWidth(), vi.getTimerCount()]).toEqual([1.5, 0]);
});

test('a marker that is no longer drawn stops pulsing', () => {
  const ends: ((marker: HyvMarker) => void)[] = [
    (marker) => context.getStage().removeChild(marker),
    (marker) => marker.destroy(),
    () => context.release(),
  ];
  for (const end of ends) {
    const marker = show(new HyvMarker(context, HyvMarker.CIRCLE, 0, 0, 9, 9), SEL_TYPE_STROKE_NO_FILTERS);
    marker.showHoverEffect();
    vi.advanceTimersByTime(500);
    end(marker);
    vi.advanceTimersByTime(2500);
    expect(vi.getTimerCount()).toBe(0);
  }
});

test('with filters a selected marker glows, and only a finger gives it an outline', () => {
  const marker = show(new HyvMarker(context, HyvMarker.CIRCLE, 0, 0, 9, 9), SEL_TYPE_STROKE_FILTERS);
  marker.setSelected(true);
  expect([marker.getStroke() ?? null, marker.getNumDrawEffects()]).toEqual([null, 3]);
  marker.showHoverEffect();
  expect([marker.GetStrokeWidth(), vi.getTimerCount()]).toEqual([1.5, 0]);
  marker.hideHoverEffect();
  marker.setSelected(false);
  expect([marker.getStroke() ?? null, marker.getNumDrawEffects()]).toEqual([null, 0]);
});

test('an application changes each step of what a marker shows', () => {
  const steps: string[] = [];
  class Desk extends HyvMarker {
    protected override ApplySelectingStroke(): void {
      steps.push('finger');
    }
    protected override UpdateSelectionEffects(): void {
      steps.push('effects');
    }
    protected override ClearSelectionEffects(): void {
      steps.push('clear');
    }
    protected override StartAnimatingStroke(): void {
      steps.push('pulse');
    }
  }
  for (const type of [SEL_TYPE_STROKE_FILTERS, SEL_TYPE_STROKE_NO_FILTERS]) {
    const desk = show(new Desk(context, HyvMarker.CIRCLE, 0, 0, 9, 9), type);
    desk.showHoverEffect();
    desk.setSelected(true);
    desk.hideHoverEffect();
    desk.setSelected(false);
  }
  expect(steps).toEqual(['finger', 'effects', 'finger', 'clear', 'pulse', 'pulse']);
});

test('a hollow outline is as wide as before whatever the scale', () => {
  const marker = show(new HyvMarker(context, HyvMarker.CIRCLE, 0, 0, 9, 9), SEL_TYPE_STROKE_FILTERS);
  marker.setStroke(new HyvSolidStroke('red', 1, 2));
  marker.setScaleX(0.5);
  marker.setHollow('red');
  expect([marker.isHollow(), marker.GetStrokeWidth()]).toEqual([true, 4]);
});

test('a point of a line shows itself to a finger, and its manager counts right', () => {
  const marker = new HyvSelectableLineMarker(context, HyvMarker.SQUARE, 0, 0, 9, 9);
  show(marker, SEL_TYPE_STROKE_NO_FILTERS);
  marker.setFill(null);
  let raised = 0;
  marker.setZOrderManager({
    bringToFrontOfSelection: () => {
      raised += 1;
    },
    pushToBackOfSelection: () => {
      raised -= 1;
    },
  });
  marker.SaveStrokeAndFill();
  marker.showHoverEffect();
  const looks = [look(marker)];
  marker.setSelected(true);
  marker.hideHoverEffect();
  looks.push(look(marker));
  expect(raised).toBe(1);
  marker.setSelected(false);
  expect([...looks, look(marker), raised]).toEqual([
    '#000000 rgb(0,85,255) 1.5',
    '#000000 rgb(0,0,0) 1.5',
    'none  ',
    0,
  ]);
});

test('a description makes markers of its own', () => {
  define('<markerDef id="flag"><p d="M0,0L20,0L20,10Z" fc="red" lw="2"/></markerDef>');
  define('<markerDef id="flag"><p d="M0,0L1,0L1,1Z"/></markerDef>');
  const marker = show(new HyvMarker(context, 'flag', 0, 0, 0, 0), SEL_TYPE_STROKE_FILTERS);
  expect([marker.getType(), marker.getWidth(), marker.getHeight()]).toEqual([HyvMarker.CUSTOM, 20, 10]);

  define(`<markerDef id="two" dx="0" dy="0" dw="8" dh="6">
    <p d="M0,0L8,6" fg="shine" bc="blue"/>
    <fillDef><g id="shine" dir="gdR" c="red,blue" p="0,1" rx="4" ry="6" b="0,0,8,6"/></fillDef>
    <p d="M0,6L8,0" fg="missing"/>
    <r/>
  </markerDef>`);
  const template = HyvMarkerUtils.getCustomMarkerInfo(context, 'two') as HyvContainer;
  const paths = [0, 1].map((index) => template.getChildAt(index) as HyvPath);
  const [shine, missing] = paths.map((path) => path.getFill());
  expect([template.getId(), template.getNumChildren(), template.__measured?.w]).toEqual(['customtwo', 2, 8]);
  expect(paths.map((path) => [path.getId(), path.getStroke()?.getWidth()])).toEqual([
    ['two_0', 1],
    ['two_2', undefined],
  ]);
  expect((shine as HyvRadialGradientFill).getRadius()).toBe(6);
  expect((missing as HyvLinearGradientFill).getColors()).toEqual(['#000', '#fff']);
});

test('a gradient lies around the middle of its marker, whose place may come as texts', () => {
  const circle = new HyvMarker(context, HyvMarker.CIRCLE, '1' as never, '2' as never, 10, 10);
  const fill = HyvMarkerGradient.createMarkerGradient('#0000ff', circle, 0.5);
  expect(fill).toBeInstanceOf(HyvRadialGradientFill);
  expect(fill).toMatchObject({ __cx: 6, __cy: 7, __radius: 5 });
  expect([fill.getAlphas(), fill.getColors()]).toEqual([
    [0.5, 0.5, 0.5, 0.5],
    ['#3333ff', '#1919ff', '#0000ff', '#0000cc'],
  ]);
});
