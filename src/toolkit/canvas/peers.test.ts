import { afterEach, expect, test } from 'vitest';
import type { HyvContext } from '../context/context';
import type * as classes from './classes';
import type { HyvCanvasContainer } from './container';
import { createCanvasDrawing } from './drawing.fixture';
import './publish';

afterEach(() => document.body.replaceChildren());

type Published = typeof classes;
const published = globalThis as unknown as Published;

test.each<[keyof Published, unknown[], Record<string, unknown>]>([
  ['HyvCanvasArc', [1, 2, 3, 4, 5, 6, 'PIE', 'r'], { getCx: 1, getAngleExtent: 6, getClosure: 'PIE' }],
  ['HyvCanvasCircle', [1, 2, 3, 'r'], { getCy: 2, getRadius: 3 }],
  ['HyvCanvasContainer', ['r'], {}],
  ['HyvCanvasImage', ['a.png', 1, 2, 3, 4, 'r'], { getSrc: 'a.png', getHeight: 4 }],
  ['HyvCanvasLine', [1, 2, 3, 4, 'r'], { getX1: 1, getY2: 4 }],
  ['HyvCanvasMarker', [2, 'r'], { getType: 2 }],
  ['HyvCanvasOval', [1, 2, 3, 4, 'r'], { getCx: 1, getRx: 3, getRy: 4 }],
  ['HyvCanvasPath', ['M 1 2', 'r'], { getCmds: 'M 1 2' }],
  ['HyvCanvasPolyline', [[1, 2, 3, 4], 'r'], { getPoints: [1, 2, 3, 4] }],
  ['HyvCanvasRect', [10, 20, 30, 40, 'r'], { getX: 10, getHeight: 40 }],
  ['HyvCanvasText', ['here', 1, 2, 'r'], { getText: 'here', getY: 2 }],
  ['HyvCanvasTextArea', [1, 2, 'r'], { getX: 1, getText: '' }],
])('%s takes its context first, and knows its canvas from the start', (name, values, expected) => {
  const Peer = published[name] as unknown as new (
    ...args: unknown[]
  ) => HyvCanvasContainer & { Init(...args: unknown[]): void };
  const known: unknown[] = [];
  class Own extends Peer {
    override Init(context: HyvContext, ...rest: unknown[]): void {
      super.Init(context, ...rest);
      known.push(this.getElem(), this.getCtx().canvas);
    }
  }
  const context = createCanvasDrawing();
  const canvas = context.__root;
  const peer = new Own(context, ...values);
  expect(known).toEqual([canvas, canvas]);
  const found = Object.keys(expected).map((getter) => [getter, Reflect.get(peer, getter).call(peer)]);
  expect({ getId: peer.getId(), ...Object.fromEntries(found) }).toEqual({ getId: 'r', ...expected });
});
