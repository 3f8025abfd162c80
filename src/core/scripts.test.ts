import { afterEach, expect, it, vi } from 'vitest';
import '.';
import { pairs, useJava } from './java.fixture';

const calls = useJava();
const { api } = qiv.vq;
const nothing = () => {};

afterEach(() => vi.restoreAllMocks());

it.each([
  ['resetContext', () => api.resetContext()],
  ['removeContextInstance', () => api.removeContextInstance('page', '1')],
  ['pushPageFlowScope', () => api.pushPageFlowScope()],
])('keeps what a script writes and reads right after %s', (method, change) => {
  change();
  api.setLocalValue({ name: '#{bindings.note}', value: 'mine' }, nothing, null);
  api.processDataChangeEvent({ variableChanges: { 'bindings.former': 1 } });
  const heard: unknown[] = [];
  const names = [`#{bindings.${method}}`, `#{pageFlowScope.${method}}`];
  api.getValue(names, () => heard.push(...names.map(api.getLocalValue)));
  calls[0].succeed(null);
  calls[1].succeed([null, 'no pair', ...pairs({ [names[0]]: 7, [names[1]]: 2 })]);
  expect([api.getLocalValue('#{bindings.note}'), heard]).toEqual(['mine', [7, 2]]);
});

it("reads a script's own record, of which Java knows nothing", () => {
  api.addVariable('basket', {});
  for (const name of ['#{basket.lines.first}', '#{crate.lines.first}']) {
    api.setLocalValue({ name, value: 'Pipe' }, nothing, null);
  }
  // Java may have more of this one.
  api.getValue('#{crate.lines}', nothing);
  calls[0].succeed(pairs({ '#{crate.lines}': { '.null': true } }));
  const records = ['#{basket.lines}', '#{crate.lines}'].map(api.getLocalValue);
  expect(records).toEqual([{ first: 'Pipe' }, { first: 'Pipe' }]);
});

it('calls Java by the name that a script may have put its own function in place of', () => {
  const watch = vi.spyOn(api, 'invokeMethod');
  api.getValue('#{shop.name}', nothing);
  api.setContext('/shop.zux');
  expect(watch.mock.calls.map(([, method]) => method)).toEqual(['getValue', 'setContext']);
});

it('asks Java for scopes, and without Java has them as they are', () => {
  const scopes = ['#{viewScope}', '#{deviceScope.hardware}'];
  api.getValue(scopes, nothing);
  expect(calls[0].params[0]).toEqual(expect.arrayContaining(scopes));
  vi.unstubAllGlobals();
  expect(scopes.map(api.getLocalValue)).toEqual([{}, { screen: {} }]);
});

it.each(['setValue', 'getValue', 'addVariable'] as const)(
  'qiv.el.%s meets what a script has put there',
  (name) => {
    const own = vi.spyOn(api, name).mockImplementation(nothing);
    qiv.el[name]('a', 'b', 'c');
    expect(own).toHaveBeenCalledExactlyOnceWith('a', 'b', 'c');
  },
);
