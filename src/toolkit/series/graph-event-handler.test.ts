import { expect, test } from 'vitest';
import { HyvGraphEventHandler, HyvSeriesRolloverHandler } from '..';
import type { HyvComponentTouchEvent } from '../interaction/events/internal';
import { createDrawing } from '../svg/drawing.fixture';

test('a graph of an application hears of a finger after the toolkit, and decides on its taps', () => {
  const heard: string[] = [];
  class Rollover extends HyvSeriesRolloverHandler {
    override ProcessEvent(_item: unknown, isOver: boolean): void {
      heard.push(isOver ? 'over' : 'out');
    }
  }
  class Graph extends HyvGraphEventHandler {
    override HandleTouchHoverStartGraphInternal = () => heard.push('start');
    override HandleTouchHoverEndGraphInternal = () => heard.push('end');
    override HandleTouchClickGraphInternal = () => true;
  }
  const graph = new Graph(createDrawing());
  graph.setSeriesRolloverHandler(new Rollover());
  const event = {
    touch: { pageX: 1, pageY: 1, identifier: 0 },
    targetObj: null,
  } as unknown as HyvComponentTouchEvent;
  graph.HandleTouchHoverStartInternal(event);
  graph.HandleTouchHoverEndInternal(event);
  expect([heard, graph.HandleTouchClickInternal(event)]).toEqual([['over', 'start', 'out', 'end'], true]);
});
