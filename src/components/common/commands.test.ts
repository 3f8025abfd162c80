/*
 * Drives buttons and links with made-up touches and checks what they set off. Event types and
 * navigation outcomes land in one shared list, in the order in which they come, so "action next"
 * means that the event was handled and then led to "next". The list is emptied before each test.
 * Most of the work ends later than the touch, so a test waits for the loading count to fall to
 * zero before it compares.
 */
import { afterAll, beforeAll, beforeEach, expect, it, vi } from 'vitest';
import { userEvent } from 'vitest/browser';
import { getLocalValue, setVariable } from '../../core';
import { byId } from '../../platform/dom';
import '.';
import '../lists';
import { showPage } from '../../../test/show-page';
import { send, touch } from '../../../test/touch';

const steps: string[] = [];
/** Answers where an action leads, which is nowhere. */
let stay: () => void;
beforeEach(() => {
  steps.length = 0;
});

// The original function is fetched before the spy takes its place; fetched afterwards it would be
// the spy, which would call itself without end. Each event is noted and then handled as usual.
beforeAll(() => {
  const runtime = qiv.vq.internal.zux;
  const process = runtime.processZuxEventImplSerial;
  vi.spyOn(runtime, 'processZuxEventImplSerial').mockImplementation((...args) => {
    steps.push(args[1]);
    process(...args);
  });
  // An outcome is answered at once, except "slow", which stays open until a test calls `stay`.
  // Each navigation puts its own answer there, so an earlier one can no longer be given after the
  // next has begun.
  const handleNavigation = ({ outcome }: { outcome: string }, done: (...args: unknown[]) => void) => {
    steps.push(outcome);
    stay = () => done(null, { getVdlDocumentPath: () => null });
    if (outcome !== 'slow') {
      stay();
    }
  };
  vi.stubGlobal('qivc', { NavigationHandler: { handleNavigation } });
  const view = { viewId: 'job' };
  Object.assign(qiv.vq.internal.controller, {
    ViewHistory: { peek: () => view, settle: (done: () => void) => done(), giveUp: () => {} },
  });
});
afterAll(() => {
  vi.unstubAllGlobals();
  vi.restoreAllMocks();
});

const settled = () => vi.waitFor(() => expect(qiv.vq.internal.zux._showLoadingCalls).toBe(0));

// Without an action there is an event but no outcome, hence "action" alone. Read only stops a link
// but not a button; disabled stops both.
it.each([
  ['commandButton text="Go" action="next"', 'action next'],
  ['commandButton text="Go"', 'action'],
  ['commandButton text="Go" action="next" readOnly="true"', 'action next'],
  ['commandButton text="Go" action="next" disabled="true"', ''],
  ['commandLink text="Go" action="next"', 'action next'],
  ['commandLink text="Go" action="next" readOnly="true"', ''],
  ['commandLink text="Go" action="next" disabled="true"', ''],
])('acts on a tap on <%s>', async (tag, expected) => {
  showPage(`<zux:${tag} id="it"/>`);
  touch(byId('it')!);
  await settled();
  expect(steps.join(' ')).toBe(expected);
});

// The first touch moves 6 pixels, from 9 to 15, and counts as a slide. The second moves 5 and is
// still a tap.
it.each(['commandButton', 'commandLink'])('lets the finger slide off a <%s>', async (tag) => {
  showPage(`<zux:${tag} id="it" text="Go" action="next"/>`);
  const { x, y } = byId('it')!.getBoundingClientRect();
  touch(byId('it')!, [x + 9, y + 9], [x + 9, y + 15]);
  expect(steps).toEqual([]);
  touch(byId('it')!, [x + 9, y + 9], [x + 9, y + 14]);
  await settled();
  expect(steps).toEqual(['action', 'next']);
});

// The field still has the focus when the button is touched, so its text must be committed first,
// or the action would run on the old model.
it('commits a typed value before the button acts', async () => {
  showPage('<zux:inputText id="field" value="#{title}"/><zux:commandButton id="it" action="next"/>', {
    title: '',
  });
  byId('field__inputElement')!.focus();
  await userEvent.keyboard('Pump');
  touch(byId('it')!);
  await settled();
  expect(steps).toEqual(['valueChange', 'action', 'next']);
});

/**
 * The counts are the positions: a has 0, b has 1 and c has 2.
 */
const [a, b, c] = ['a', 'b', 'c'].map((name, count) => ({ name, count }));
// The third row is pressed, and the list is replaced before the finger lifts. A record is found
// again by more than its place: c with the count 7 is still c, but d at the same place with the
// same count is another. Two equal rows out of three leave open which one was meant, so nothing
// runs.
it.each([
  ['the row has moved up', [a, b, c], [b, c], 'action next', c],
  ['rows have come before it', [a, b, c], [b, a, a, c], 'action next', c],
  [
    'its figures have changed',
    [a, b, c],
    [a, b, { name: 'c', count: 7 }],
    'action next',
    { name: 'c', count: 7 },
  ],
  ['it is one of several that are the same', [a, b, b], [b, b], 'action next', b],
  ['the row has gone, and another is at its place', [a, b, c], [a, b, { name: 'd', count: 2 }], '', null],
  ['nobody can tell which of the same rows has gone', [b, b, b], [b, b], '', null],
  ['the row has gone, and none is at its place', [a, b, c], [a, b], '', null],
])('acts on the record under the finger when %s', async (_case, jobs, others, expected, picked) => {
  const page = showPage(
    `<zux:iterator value="#{jobs}" var="job"><zux:commandButton text="Delete" action="next">
      <zux:setPropertyListener from="#{job}" to="#{picked}"/>
    </zux:commandButton></zux:iterator>`,
    { jobs, picked: null },
  );
  const [, , button] = page.querySelectorAll('.zux-commandButton');
  // The lifting goes to the element that was pressed, even if the new list has replaced it, as
  // browsers do with real touches.
  send(button, 'touchstart', [9, 9]);
  setVariable('jobs', others);
  send(button, 'touchend', [9, 9]);
  await settled();
  expect([steps.join(' '), getLocalValue('#{picked}')]).toEqual([expected, picked]);
});

// It vanishes without a word: no step is taken and no message is shown.
it('does nothing when it has vanished under the finger', async () => {
  showPage('<zux:commandButton id="it" text="Go" action="next" rendered="#{isOpen}"/>', { isOpen: true });
  const button = byId('it')!;
  send(button, 'touchstart', [9, 9]);
  setVariable('isOpen', false);
  send(button, 'touchend', [9, 9]);
  await settled();
  expect([steps, document.querySelector('.zux-messages-text')]).toEqual([[], null]);
});

// The second tap comes while the first is under way and is dropped silently. Once the loading
// indicator has been killed, a third one still runs nothing, but brings one message and ends the
// pressed look. Only after the answer does a tap count again.
it.each(['commandButton', 'commandLink'])('counts impatient taps on a <%s> once', async (tag) => {
  showPage(`<zux:${tag} id="it" text="Order" action="slow"/>`);
  const asked = () => vi.waitFor(() => expect(steps).toContain('slow'));
  const isPressed = () => byId('it')!.matches('.zux-selected');
  const messages = () => document.querySelectorAll('.zux-messages-text').length;
  touch(byId('it')!);
  await asked();
  touch(byId('it')!);
  expect([isPressed(), messages()]).toEqual([true, 0]);
  qiv.vq.internal.zux.killLoadingIndicator();
  touch(byId('it')!);
  await vi.waitFor(() => expect(isPressed()).toBe(false));
  expect([steps.splice(0), messages()]).toEqual([['action', 'slow'], 1]);
  stay();
  touch(byId('it')!);
  // The second navigation has to have begun here, or `stay` would still be the answer to the
  // first.
  await asked();
  stay();
  await settled();
  expect([steps, isPressed(), messages()]).toEqual([['action', 'slow'], false, 1]);
});

it('does nothing while the page changes', async () => {
  showPage('<zux:commandButton id="it" action="next"/>');
  // The flag is up just for the touch, so a tap that was merely put off would still show up in the
  // steps.
  zux.transitioning = true;
  touch(byId('it')!);
  zux.transitioning = false;
  await settled();
  expect(steps).toEqual([]);
});

it('looks pressed as long as it is', () => {
  showPage('<zux:commandButton id="it"/><zux:commandButton id="off" disabled="true"/>');
  const button = byId('it')!;
  // Gives the class and the attribute together, as in "true true". The disabled button has no
  // "aria-pressed" at all, hence "null".
  const raise = (element: HTMLElement, type: string) => {
    element.dispatchEvent(new Event(type, { bubbles: true }));
    return `${element.matches('.zux-selected')} ${element.getAttribute('aria-pressed')}`;
  };
  expect(raise(button, 'touchstart')).toBe('true true');
  expect(raise(button, 'touchend')).toBe('false false');
  raise(button, 'touchstart');
  expect(raise(button, 'touchcancel')).toBe('false false');
  expect(raise(byId('off')!, 'touchstart')).toBe('false null');
});
