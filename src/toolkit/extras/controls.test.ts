import { afterEach, expect, it, vi } from 'vitest';
import { HyvContainer, HyvPoint, HyvRect, type HyvSolidStroke } from '..';
import { createDrawing } from '../svg/drawing.fixture';
import { HyvButton, HyvDragSource, HyvMarqueeHandler } from '.';

afterEach(() => {
  vi.restoreAllMocks();
  document.body.replaceChildren();
});

it('a drag source answers for the item that was there when the drag began', () => {
  const context = createDrawing();
  const shapes = [new HyvRect(context, 90, 40, 10, 10), new HyvRect(context, 110, 45, 10, 15)];
  for (const shape of shapes) {
    context.getStage().addChild(shape);
  }
  const source = new HyvDragSource(context);
  source.setDragCandidate({ isDragAvailable: () => true });
  expect([source.getDragCandidate(), source.isDragAvailable(['list'])]).toEqual([null, null]);
  const item = {
    isDragAvailable: () => 'list',
    getDragTransferable: () => 'row 1',
    getDragFeedback: () => shapes,
  };
  source.setDragCandidate(item);
  expect([source.isDragAvailable(['list']), source.getDragTransferable(100, 50)]).toEqual(['list', 'row 1']);
  source.setDragCandidate(null);
  expect([source.getDragObject(), source.getDragOffset(100, 50)]).toEqual([item, { x: 12, y: 12 }]);
  source.dragDropEnd();
  expect([source.getDragObject(), source.getDragOffset(100, 50)]).toEqual([null, null]);
});

it.each([
  [HyvMarqueeHandler.PANEL_BEHAVIOR_BOTH, [20, 30, 80, 70]],
  [HyvMarqueeHandler.PANEL_BEHAVIOR_HORIZ, [20, 0, 80, 100]],
  [HyvMarqueeHandler.PANEL_BEHAVIOR_VERT, [0, 30, 100, 70]],
])('a marquee of behaviour %i stays in its region', (behavior, expected) => {
  const context = createDrawing();
  const region = { x: 10, y: 10, w: 100, h: 100 };
  const marquee = new HyvMarqueeHandler(context, context.getStage(), region, behavior);
  const panel = context.getStage().getChildAt(0) as HyvRect;
  expect([
    marquee.processDragStart(new HyvPoint(5, 50)),
    marquee.processDragMove(new HyvPoint(50, 50)),
  ]).toEqual([false, false]);
  expect(marquee.processDragStart(new HyvPoint(30, 40))).toBe(true);
  expect(marquee.processDragMove(new HyvPoint(300, 300))).toBe(true);
  const [x, y] = [panel.getTranslateX() - 10, panel.getTranslateY() - 10];
  expect([x, y, panel.getWidth(), panel.getHeight(), panel.getVisible()]).toEqual([...expected, true]);
  marquee.processDragEnd(new HyvPoint(300, 300));
  expect([marquee.isMarqueeHappening(), panel.getVisible()]).toEqual([false, false]);
  expect(marquee).toMatchObject({ x: 10, m_w: 100, m_iStartPosX: 20, m_mouseX: 290, m_bMouseDown: false });
});

it('an application chooses the colour and the width of a marquee, or draws the band itself', () => {
  const context = createDrawing();
  const steps: unknown[][] = [];
  class Band extends HyvRect {
    setPanelSize = (...size: number[]) => steps.push(size);
    setBandAttributes = (...look: unknown[]) => steps.push(look);
    Render = () => steps.push([]);
  }
  class Own extends HyvMarqueeHandler {
    override InitMarqueePanel(): void {
      this._panel = new Band(context) as never;
    }
  }
  const plain = new HyvRect(context, 0, 0, 0, 0);
  class Plain extends HyvMarqueeHandler {
    override InitMarqueePanel(): HyvRect {
      return plain;
    }
  }
  const region = { x: 0, y: 0, w: 100, h: 100 };
  const marquees = [HyvMarqueeHandler, Own, Plain].map(
    (Type) => new Type(context, context.getStage(), region),
  );
  for (const marquee of marquees) {
    Object.assign(marquee, { m_iBandColor: 'red', m_iBandWidth: 3 });
    marquee.processDragStart(new HyvPoint(10, 10));
    marquee.processDragMove(new HyvPoint(30, 40));
  }
  const stroke = (context.getStage().getChildAt(0) as HyvRect).getStroke() as HyvSolidStroke;
  expect([stroke.getColor(), stroke.getWidth()]).toEqual(['red', 3]);
  expect(steps).toEqual([[20, 30], [], [3, 'red']]);
  expect([plain.getWidth(), plain.getHeight()]).toEqual([20, 30]);
});

it('a button shows how it is pressed, and stays down when it is a toggle', () => {
  const context = createDrawing();
  const looks = ['up', 'over', 'down', 'disabled'].map((id) => new HyvContainer(context, id));
  const button = new HyvButton(
    context,
    ...(looks as [HyvContainer, HyvContainer, HyvContainer, HyvContainer]),
  );
  const shown = () => looks.filter((look) => look.getAlpha()).map((look) => look.getId());
  const press = (...types: string[]) =>
    types.map((type) => {
      button.FireListener({ type });
      return shown()[0];
    });
  context.getStage().addChild(button);
  expect(shown()).toEqual(['up']);
  expect(press('mouseover', 'mousedown', 'mouseup', 'click', 'mouseout')).toEqual([
    'over',
    'down',
    'over',
    'over',
    'up',
  ]);
  button.setToggleEnabled(true);
  expect(press('click', 'mouseout', 'click')).toEqual(['down', 'down', 'over']);
  looks[3] = new HyvContainer(context, 'off');
  button.setDisabledState(looks[3]);
  expect(shown()).toEqual(['over']);
  button.setEnabled(false);
  button.initState();
  expect(press('mouseover')).toEqual(['off']);
});
