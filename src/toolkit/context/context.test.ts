import { afterEach, expect, it } from 'vitest';
import { HyvContext, HyvImplFactory, HyvRect, HyvTimer } from '..';
import { createDrawing } from '../svg/drawing.fixture';

afterEach(() => document.body.replaceChildren());

it('gives each component tips of its own, which go with it', () => {
  const [first, second] = [createDrawing('a'), createDrawing('b')];
  const manager = first.getTooltipManager();
  expect(first.getTooltipManager()).toBe(manager);
  first.getTooltipManager('other').showDatatip(5, 5, 'value');
  manager.showDatatip(5, 5, 'value');
  second.getTooltipManager().showDatatip(5, 5, 'value');
  const getTips = () => [...document.querySelectorAll('body > [style*="visible"]')].map(({ id }) => id);
  expect(getTips()).toEqual(['_hyvTooltipa_svg_stage', 'othera_svg_stage', '_hyvTooltipb_svg_stage']);
  first.release();
  expect(getTips()).toEqual(['_hyvTooltipb_svg_stage']);
});

it('makes the services of a component once', () => {
  const context = createDrawing();
  expect(context.getHostExt()).toBe(context.getHostExt());
  const touches = context.getTouchManager();
  expect(context.getTouchManager()).toBe(touches);
  context.initializeTouchManager();
  expect(context.getTouchManager()).not.toBe(touches);
});

it("draws with an application's own back-end, which may leave things out", () => {
  const peers = createDrawing().getImplFactory();
  const Factory = HyvImplFactory as unknown as new () => HyvImplFactory;
  const factory = Object.assign(new Factory(), {
    newStage: () => peers.newContainer(),
    newRect: () => peers.newRect(1, 2, 3, 4),
  });
  const context = new HyvContext(factory, document.body, 'own');
  expect([factory.GetContext(), context.getImplFactory()]).toEqual([context, factory]);
  expect([new HyvRect(context).getWidth(), factory.newCircle()]).toEqual([3, null]);
  for (const peer of [factory.newTimer(), {}]) {
    factory.newTimer = () => peer;
    const timer = new HyvTimer(context, 1);
    timer.start();
    timer.setInterval(2);
    expect(timer.isRunning()).toBe(true);
  }
});
