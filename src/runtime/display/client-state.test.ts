import { beforeEach, expect, it } from 'vitest';
import '..';
import {
  getClientState,
  getVolatileState,
  type HistoryItem,
  removeVqContextInstance,
  setClientState,
  setVolatileState,
  setVqContextInstance,
} from './client-state';

const view = (itemId: string): HistoryItem => ({ itemId, viewId: '/list', zuxPage: '/list.zux' });

beforeEach(() => {
  qiv.vq.environment.profile = { dtMode: false, mockData: false };
  Object.assign(qiv.vq.internal.zux, { _nonOrwickClientStateMap: null, _volatileStateMap: null });
});

it('keeps client state with its view, and volatile state until the view changes', () => {
  const [list, details] = [view('1'), view('2')];
  setVqContextInstance(list);
  setClientState('constructor', 120);
  setVolatileState('list', 'row 7');
  expect([getClientState('constructor'), getVolatileState('list')]).toEqual([120, 'row 7']);

  setVqContextInstance(details);
  expect([getClientState('constructor'), getVolatileState('list')]).toEqual([undefined, undefined]);

  removeVqContextInstance(details);
  expect(() => getClientState('list')).toThrow('failed to establish a place for storage: null');
  setVqContextInstance(list);
  expect([getClientState('constructor'), getVolatileState('list')]).toEqual([120, undefined]);
  expect(() => getClientState(null as never)).toThrow('requires an zuxNodeId but was given: null');
});

it('works without a view history in a design tool', () => {
  expect(() => setVolatileState('list', 1)).toThrow('Volatile state access failed');
  qiv.vq.environment.profile.dtMode = true;
  setClientState('list', 1);
  setVolatileState('list', 2);
  expect([getClientState('list'), getVolatileState('list')]).toEqual([1, 2]);
});
