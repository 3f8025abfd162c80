/*
 * Drives the popup tags in a browser: a test renders markup with showPage, taps with touch, then
 * reads the DOM, the geometry, the focus or bound values. Opening and closing go on after the tap,
 * so the helpers poll until the state is reached. The document and the set of open popups are
 * shared by the tests, which is why the direction is reset before each and popups are ended after
 * each. The style sheets are loaded because positions and transitions are really measured.
 */
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { userEvent } from 'vitest/browser';
import '../../css/core.css';
import '../../css/common-tags.css';
import '../../css/page-transitions.css';
import '../../css/popup.css';
import '../../css/selects.css';
import '../../css/slider.css';
import '../../css/validation.css';
import { showPage } from '../../../test/show-page';
import { touch } from '../../../test/touch';
import { getLocalValue, setVariable } from '../../core';
import { useJava } from '../../core/java.fixture';
import { byId, make, raise } from '../../platform/dom';
import { agent, holdPage } from '../../runtime';
import '../common';
import '../lists';
import '../selects';
import '../slider';
import '.';
import { slideIn } from './slide-in';

beforeEach(() => {
  // A direction left by an earlier test would mirror the placement in the next one.
  document.dir = '';
});
afterEach(() => {
  // Runs after a failed test too. The elements stay until their timers fire, but their ids are
  // gone at once, so a lookup by id in the next test can't find them.
  qiv.vq.internal.zux.closePopups!();
});

/**
 * Must match the id that popupElementId builds; gives null once the ids are released.
 */
const popupOf = (id: string) => byId(`${id}::popupElement`);
/**
 * Counts closing popups as well, since a screen is removed together with its popup and only after
 * the delay.
 */
const screens = () => document.querySelectorAll('.popupTransparentScreen');
const isPageHidden = () => document.querySelector('.zux-view-container')!.getAttribute('aria-hidden');
const opener = (id: string, attributes: string) =>
  `<zux:commandButton id="${id}" text="Open"><zux:showPopupBehavior ${attributes}/></zux:commandButton>`;
/**
 * Without a popupId the behaviour closes the popup that holds the button.
 */
const closer = (id: string, attributes = '') =>
  `<zux:commandButton id="${id}" text="Close"><zux:closePopupBehavior ${attributes}/></zux:commandButton>`;

/**
 * Both expectations are retried until they hold in the same attempt. A popup that is still closing
 * may keep its id for a moment, so finding the id alone doesn't prove that it has opened.
 */
async function open(trigger: string, id: string): Promise<HTMLElement> {
  touch(byId(trigger)!);
  return vi.waitFor(() => {
    expect(popupOf(id)?.matches(':not(.closing)')).toBe(true);
    expect(qiv.vq.internal.zux._showLoadingCalls).toBe(0);
    return popupOf(id)!;
  });
}

/** What lies in the same place, as the content of popups does, would take a tap for the second of two. */
const noDoubleTap = () => new Promise((resolve) => setTimeout(resolve, 500));

/**
 * Waits for removal, not just for the closing class.
 */
const allClosed = () => vi.waitFor(() => expect(screens()).toHaveLength(0));

/** The button stands at 100, 200 with a size of 60 by 40 and vertical margins of 5 pixels. */
it.each([
  ['alignId="go" align="after"', 'ltr', { left: 100, top: 245 }],
  ['alignId="go" align="#{where}"', 'ltr', { left: 100, bottom: 195 }],
  ['alignId="go" align="overlapTop"', 'rtl', { right: 160, top: 195 }],
  ['alignId="go" align="overlapBottom"', 'ltr', { left: 100, bottom: 245 }],
  ['alignId="low"', 'ltr', { right: 0, bottom: 0 }],
  ['alignId="missing"', 'ltr', { left: 0, bottom: 0 }],
  ['', 'rtl', { right: 0, bottom: 0 }],
])('places a popup with %s in %s pages', async (attributes, dir, place) => {
  document.dir = dir;
  // A top of 195 and the margin of 5 put the box itself at 200.
  const at = 'position: absolute; width: 60px; height: 40px; min-height: 0; margin: 5px 0; transform: none;';
  showPage(
    `<zux:commandButton id="go" inlineStyle="${at} left: 100px; top: 195px">
      <zux:showPopupBehavior popupId="it" ${attributes}/>
    </zux:commandButton>
    <zux:commandButton id="low" inlineStyle="${at} right: 0; bottom: 0"/>
    <zux:popup id="it" inlineStyle="width: 150px; min-width: 0; height: 90px; margin: 0"/>`,
    { where: 'before' },
  );
  const box = (await open('go', 'it')).getBoundingClientRect();
  const page = byId('bodyPage')!.getBoundingClientRect();
  // Beside the button the sides are compared as window coordinates. In the other cases right and
  // bottom are distances from the page's edges, so that 0 means flush with the page whatever its
  // size. A missing target falls back to the view, whose lower edge is clamped back inside, hence
  // a bottom of 0.
  const actual = {
    left: box.left,
    top: box.top,
    right: dir === 'rtl' && attributes.includes('go') ? box.right : page.right - box.right,
    bottom: attributes.includes('go') ? box.bottom : page.bottom - box.bottom,
  };
  // A row names only the two sides that matter to it. For "after" the top is 200 + 40 + 5 = 245;
  // for "before" the bottom is 200 - 5 = 195.
  expect(actual).toMatchObject(place);
});

it.each(['ltr', 'rtl'])(
  'stands in the middle of %s pages when it belongs to no part of them',
  async (dir) => {
    document.dir = dir;
    showPage(`${opener('go', 'popupId="it"')}<zux:popup id="it" inlineStyle="width: 100px; min-width: 0"/>`);
    const { left, right } = (await open('go', 'it')).getBoundingClientRect();
    // The sum of both sides is twice the centre: in a page of 400 a box from 150 to 250 gives 400,
    // the page's width.
    expect([right - left, left + right]).toEqual([100, byId('bodyPage')!.clientWidth]);
  },
);

it('opens once, and leaves nothing behind', async () => {
  showPage(
    `${opener('go', 'popupId="it"')}<zux:popup id="it">${closer('done')}${opener('again', 'popupId="it"')}</zux:popup>`,
  );
  // The content has no elements before the popup is first asked for.
  expect(byId('done')).toBe(null);
  const popup = await open('go', 'it');
  // There is no heading with an id in it, so the button that opened it serves as its label.
  expect(['role', 'aria-labelledby'].map((name) => popup.getAttribute(name))).toEqual(['dialog', 'go']);
  expect(isPageHidden()).toBe('true');
  // Asking for a popup that is open must reuse it, so the number of screens stays at one.
  touch(byId('again')!);
  await vi.waitFor(() => expect(qiv.vq.internal.zux._showLoadingCalls).toBe(0));
  expect(screens()).toHaveLength(1);

  touch(byId('done')!);
  await vi.waitFor(() => expect(popup.matches('.closing')).toBe(true));
  // Opens again while the first one is still closing. That one has left the set of open popups, so
  // a new one is made and takes over the ids.
  const second = await open('go', 'it');
  expect(second).not.toBe(popup);
  // The timer of the first popup may remove only its own element and screen, not those of the
  // second.
  await vi.waitFor(() => expect(popup.isConnected).toBe(false));
  expect([popupOf('it'), screens().length, isPageHidden()]).toEqual([second, 1, 'true']);
  expect(second.contains(byId('done'))).toBe(true);
  touch(byId('done')!);
  await allClosed();
  expect([popupOf('it'), isPageHidden()]).toEqual([null, 'false']);
});

it.each([true, false])(
  'closes by a tap beside it when autoDismiss is %s, which the page never notices',
  async (is) => {
    showPage(`${opener('go', 'popupId="it"')}<zux:popup id="it" autoDismiss="${is}"/>`);
    const popup = await open('go', 'it');
    const notice = vi.fn();
    // Added after opening, so only taps on the screen could reach it, and only by bubbling.
    document.body.addEventListener('touchend', notice, { once: true });
    const [screen] = screens();
    // The second one of a double tap on the button comes too early.
    touch(screen);
    // Nothing closes yet, as show() attaches the tap handler by a timer. The role tells that a tap
    // will do something, so it is absent when autoDismiss is off.
    expect([popup.matches('.closing'), screen.getAttribute('role')]).toEqual([false, is ? 'button' : null]);
    await new Promise((resolve) => setTimeout(resolve, 300));
    touch(screen);
    // Needs no waiting: the class is set during the tap itself.
    expect(popup.matches('.closing')).toBe(is);
    expect(notice).not.toHaveBeenCalled();
  },
);

it('takes the focus and all input until something comes above it, and gives them back', async () => {
  agent.type = 'Android';
  showPage(
    `<zux:iterator value="#{jobs}" var="job">${opener('go', 'popupId="it"')}</zux:iterator>
    <zux:popup id="it" autoDismiss="true">
      <zux:selectManyChoice id="parts" value="#{parts}"><zux:selectItem label="Valve" value="1"/></zux:selectManyChoice>
    </zux:popup>`,
    { jobs: ['Boiler'], parts: [] },
  );
  const press = (key: string) => userEvent.keyboard(`{${key}}`);
  // Gives the topmost element there, and so tells what is really painted above the rest.
  const inTheMiddle = () => document.elementFromPoint(innerWidth / 2, innerHeight / 2)!;
  const page = document.querySelector<HTMLElement>('.zux-view-container')!;
  // Looked up at each call, because the button is replaced during the test.
  const button = () => page.querySelector<HTMLElement>('.zux-commandButton')!;
  button().focus();
  await press('Enter');
  await vi.waitFor(() => expect(document.activeElement).toBe(popupOf('it')));
  // Who uses his fingers doesn't wait for it.
  expect(page.inert).toBe(false);
  // Focusing the page's button must fail while the popup is open: the focus comes back to the
  // popup and the page turns inert.
  button().focus();
  expect([document.activeElement, page.inert]).toEqual([popupOf('it'), true]);

  const trigger = popupOf('it')!.querySelector<HTMLElement>('[aria-haspopup]')!;
  trigger.focus();
  await press('Shift');
  await press('Enter');
  const picker = byId('zux-selectManyChoice-picker-wrapper')!;
  expect(document.activeElement).toBe(picker);
  // Puts a third layer above the popup and its picker.
  qiv.vq.api.zux.addMessage('error', 'At most 100');
  const box = document.querySelector<HTMLElement>('.messageBox')!;
  // Only the top layer takes input, so the picker is inert although it is still open.
  expect([box.contains(document.activeElement), picker.inert]).toEqual([true, true]);
  expect(inTheMiddle().closest('.messageBox, .messageBoxScreen')).not.toBeNull();
  // The button is drawn anew meanwhile.
  setVariable('jobs', ['Boiler', 'Pump']);
  // Each Escape closes just the top layer and hands the focus to the one below.
  await press('Escape');
  expect([box.isConnected, document.activeElement, page.inert]).toEqual([false, picker, true]);
  await press('Escape');
  expect([picker.isConnected, document.activeElement]).toEqual([false, trigger]);
  await press('Escape');
  // The button that opened the popup is gone by now, so the focus has to go to the one that
  // replaced it.
  expect([document.activeElement, page.inert, isPageHidden()]).toEqual([button(), false, 'false']);
});

it('opens the popup of the row that was tapped', async () => {
  // The same object stands in the first and the third row, so an item alone doesn't identify its
  // row.
  const boiler = { item: 'Boiler', count: 1 };
  showPage(
    `<zux:iterator value="#{jobs}" var="job">
      ${opener('go', 'popupId="it" alignId="go" align="overlapTop"')}
      <zux:popup id="it"><zux:outputText value="#{job.item} #{job.count}"/>${closer('done', 'popupId="it"')}</zux:popup>
    </zux:iterator>`,
    { jobs: [boiler, { item: 'Pump', count: 1 }, boiler] },
  );
  const [, button] = document.querySelectorAll('.zux-commandButton');
  touch(button);
  // The role tells the popup from its hidden holder, which has the same zux-popup class.
  const popup = await vi.waitFor(() => document.querySelector('.zux-popup[role=dialog]')!);
  expect(popup.textContent).toContain('Pump');
  // The offset places the margin edge, so the visible box starts 8 pixels further in.
  await vi.waitFor(() =>
    expect(popup.getBoundingClientRect().left).toBe(button.getBoundingClientRect().left + 8),
  );
  // The rows are made anew: the user goes on in the popup, wherever its row stands now.
  setVariable('jobs', [{ item: 'Pump', count: 2 }, boiler]);
  // The row's old node is gone with its button. The open popup is found through the node that
  // succeeds it and moves over to that.
  expect(button.isConnected).toBe(false);
  // The same element shows the new count, though Pump is now the first row.
  expect([popup.isConnected, popup.textContent]).toEqual([true, expect.stringContaining('Pump 2')]);
  // This button names the popup by its id, which must still lead to the popup of this row.
  touch(popup.querySelector('.zux-commandButton')!);
  await allClosed();
});

it('has its own fields checked in each row, as the row has', async () => {
  qiv.vq.internal.controller.ViewHistory = { peek: () => undefined } as never;
  // Every form uses the group id "form", in the rows and in the popups alike, so a check has to
  // find the group nearest to its button. A failed check shows a message with the label; a passed
  // one stores the name and the job's id.
  const form = (name: string) =>
    `<zux:validationGroup id="form"><zux:inputText label="${name}" required="true" value="#{job.${name}}"/>
      </zux:validationGroup><zux:commandButton text="${name}"><zux:validationBehavior group="form"/>
      <zux:setPropertyListener from="${name} #{job.id}" to="#{saved}"/></zux:commandButton>`;
  // The first job lacks its item and the second its place. Row and popup of one job therefore have
  // opposite outcomes, and checking the wrong form or row would show.
  showPage(
    `<zux:iterator value="#{jobs}" var="job">${form('item')}
      ${opener('go', 'popupId="it"')}<zux:popup id="it">${form('place')}</zux:popup></zux:iterator>`,
    {
      saved: '',
      validationScope: { unsetList: [], invalidList: {} },
      jobs: [
        { id: 1, item: '', place: 'Giza' },
        { id: 2, item: 'Pump', place: '' },
      ],
    },
  );
  // Two buttons per row, since the popups have no content yet.
  const [save1, open1, save2, open2] = document.querySelectorAll('.zux-commandButton');
  // Gives the message if there is one, else what was saved last. The box is removed so that the
  // next call can't read it again.
  const told = () => {
    const message = document.querySelector('.zux-messages-text')?.textContent ?? getLocalValue('#{saved}');
    document.querySelector('.messageBox')?.remove();
    return message;
  };
  const saveIn = async (opener: Element) => {
    await noDoubleTap();
    touch(opener);
    const popup = await vi.waitFor(() => document.querySelector('.zux-popup[role=dialog]')!);
    touch(popup.querySelector('.zux-commandButton')!);
    const outcome = told();
    // The pause at the start of the next call outlasts the closing, so the lookup by role then
    // finds the new popup and not this one.
    qiv.vq.internal.zux.closePopups!();
    return outcome;
  };
  touch(save1);
  expect(told()).toContain('item: ');
  touch(save2);
  expect(told()).toBe('item 2');
  // The second call starts only when the first has ended, because the awaits in the array run in
  // order.
  expect([await saveIn(open1), await saveIn(open2)]).toEqual(['place 1', expect.stringContaining('place: ')]);
});

it('closes the popup around a behaviour that names none, and with a popup those that it holds', async () => {
  showPage(
    `${opener('go', 'popupId="outer"')}
    <zux:popup id="outer">
      ${opener('more', 'popupId="inner"')}${closer('doneOuter', 'popupId="gone"')}
      <zux:commandButton id="instead">
        <zux:showPopupBehavior popupId="inner"/><zux:closePopupBehavior popupId="outer"/>
      </zux:commandButton>
      <zux:popup id="inner">${closer('doneInner')}${closer('doneBoth', 'popupId="outer"')}</zux:popup>
    </zux:popup>`,
  );
  const press = async (id: string) => {
    await noDoubleTap();
    touch(byId(id)!);
  };
  const outer = await open('go', 'outer');
  await open('more', 'inner');
  // This button names no popup and sits in the inner one, so the outer one has to stay open and
  // the page hidden.
  await press('doneInner');
  await vi.waitFor(() => expect(screens()).toHaveLength(1));
  expect([outer.matches('.closing'), isPageHidden()]).toEqual([false, 'true']);
  await noDoubleTap();
  await open('more', 'inner');
  // Names the outer popup from within the inner one. Both must go, as the inner one's holder is
  // part of the outer one's content.
  await press('doneBoth');
  await allClosed();
  await open('go', 'outer');
  // Its popupId matches nothing, and the popup around it closes all the same.
  await press('doneOuter');
  await allClosed();
  // One that has opened in the other's place is used by itself.
  await open('go', 'outer');
  // One tap shows the inner popup and closes the outer one, which holds the inner one's tag. The
  // inner one must outlive it.
  await open('instead', 'inner');
  await press('doneInner');
  await allClosed();
});

it('is used in the place of the one around it also when its row is made anew', async () => {
  showPage(
    `${opener('go', 'popupId="outer"')}
    <zux:popup id="outer">
      <zux:iterator value="#{jobs}" var="job">
        <zux:commandButton>
          <zux:showPopupBehavior popupId="inner"/><zux:closePopupBehavior popupId="outer"/>
        </zux:commandButton>
        <zux:popup id="inner">${closer('done')}</zux:popup>
      </zux:iterator>
    </zux:popup>`,
    { jobs: ['Boiler'] },
  );
  const outer = await open('go', 'outer');
  touch(outer.querySelector('.zux-commandButton')!);
  // The outer popup keeps its role while it closes, so the closing class has to be ruled out.
  const inner = await vi.waitFor(() => document.querySelector('.zux-popup[role=dialog]:not(.closing)')!);
  // Only once the outer one is removed does the change of rows test what the inner one still
  // depends on.
  await vi.waitFor(() => expect(outer.isConnected).toBe(false));
  setVariable('jobs', ['Boiler', 'Pump']);
  // The close button must still work after the row it was made for has been replaced.
  touch(inner.querySelector('.zux-commandButton')!);
  await allClosed();
});

it('lets two fingers at once do only what the first one has meant', async () => {
  showPage(
    `${opener('go', 'popupId="it"')}<zux:popup id="it">
      ${closer('done')}
      <zux:commandButton id="more"><zux:setPropertyListener from="yes" to="#{isMore}"/></zux:commandButton>
    </zux:popup>`,
    { isMore: 'no' },
  );
  await open('go', 'it');
  // Both taps come within one hold. The first asks to close the popup, so the second, on a button
  // inside it, must not have its effect.
  holdPage(() => {
    touch(byId('done')!);
    touch(byId('more')!);
  });
  await allClosed();
  expect(getLocalValue('#{isMore}')).toBe('no');
});

it('follows what it shows and where it belongs', async () => {
  showPage(
    `<zux:commandButton id="go" inlineStyle="position: absolute; bottom: 0">
      <zux:showPopupBehavior popupId="it" alignId="go"/>
    </zux:commandButton>
    <zux:view rendered="#{isOpen}"><zux:popup id="it" styleClass="#{look}">
      <zux:spacer height="100"/>
      <zux:verbatim rendered="#{isLong}" inlineStyle="height: 200px">More</zux:verbatim>
    </zux:popup></zux:view>`,
    { isOpen: true, isLong: false, look: 'plain' },
  );
  const popup = await open('go', 'it');
  // Rounded, as measured edges may fall between whole pixels.
  const gapBelow = () => Math.round(byId('bodyPage')!.clientHeight - popup.getBoundingClientRect().bottom);
  // The button is at the bottom of the page, so there is no room below it and the popup is clamped
  // to the lower edge. What remains is its own margin of 8.
  expect(gapBelow()).toBe(8);
  setVariable('isLong', true);
  // The new content makes it taller, yet it is the same element and has been placed again by the
  // time setVariable returns.
  expect([popup.textContent!.trim(), popupOf('it'), gapBelow()]).toEqual(['More', popup, 8]);
  setVariable('look', 'fancy');
  // The class is rebuilt from the holder's, without the popup-holder class that hides it.
  expect(popup.className).toBe('zux-scrollable zux-node zux-popup fancy');
  // Changes the element directly, so no node reports it. Only the size observer notices, and that
  // later, hence the waiting.
  popup.querySelector<HTMLElement>('.zux-verbatim')!.style.height = '300px';
  await vi.waitFor(() => expect(gapBelow()).toBe(8));
  // The popup hasn't changed its own size here; it is the resize event on the window that makes it
  // move.
  byId('bodyPage')!.style.height = '500px';
  raise(window, 'resize');
  expect(gapBelow()).toBe(8);
  // Takes the popup's tag from the page, and an open popup goes with it.
  setVariable('isOpen', false);
  await allClosed();
});

it('keeps what is being typed in it when the page around it is drawn anew', async () => {
  showPage(
    `${opener('go', 'popupId="it"')}<zux:view shortDesc="#{side}">
    <zux:popup id="it"><zux:inputText id="note" value="#{note}"/></zux:popup></zux:view>`,
    { side: 'start', note: '' },
  );
  await open('go', 'it');
  const editor = byId('note__inputElement')!;
  editor.focus();
  await userEvent.keyboard('Call');
  setVariable('side', 'end');
  // The field is a new element, so going on typing works only if focus, text and caret were
  // carried over.
  expect(byId('note__inputElement')).not.toBe(editor);
  await userEvent.keyboard('er');
  byId('note__inputElement')!.blur();
  // Four letters were typed into the old field and two into the new one; losing the text or the
  // caret would give something else.
  expect(getLocalValue('#{note}')).toBe('Caller');
});

it('has its final size before what it shows is placed in it', async () => {
  showPage(
    `${opener('go', 'popupId="it"')}<zux:popup id="it"><zux:inputNumberSlider id="level" value="100"/></zux:popup>`,
  );
  await open('go', 'it');
  const knob = byId('level::valveBg')!.getBoundingClientRect();
  const track = byId('level::slider')!.getBoundingClientRect();
  // The value 100 belongs at the right end of the track. A knob placed by an earlier, different
  // width would miss it; the tolerance is half a pixel.
  expect(knob.left + knob.width / 2).toBeCloseTo(track.right, 0);
});

it('gives its ids to the next page', async () => {
  showPage(`${opener('go', 'popupId="it"')}<zux:popup id="it">${closer('done')}</zux:popup>`);
  await open('go', 'it');
  qiv.vq.internal.zux.closePopups!();
  // Checked without waiting: the elements are still fading out, but a next page can use their ids
  // already.
  expect([popupOf('it'), byId('done')]).toEqual([null, null]);
  await allClosed();
});

it.each([
  ['slideUp', 'ltr', 0, 1],
  ['slideDown', 'rtl', 0, -1],
  ['slideStart', 'ltr', 1, 0],
  ['slideStart', 'rtl', -1, 0],
  ['slideEnd', 'ltr', -1, 0],
  ['slideLeft', 'rtl', 1, 0],
  ['slideRight', 'rtl', -1, 0],
  ['constructor', 'ltr', 0, 0],
])('lets %s start beyond the edge in %s pages', async (animation, dir, x, y) => {
  // The row with "constructor" makes sure that only listed animations count: a plain object would
  // find an inherited member under that name, the map finds nothing.
  document.dir = dir;
  showPage('');
  const popup = make('div', { class: 'zux-popup' });
  document.body.append(popup);
  slideIn(popup, animation);
  const { clientWidth, clientHeight } = document.documentElement;
  // Read while the transition has hardly begun, so the matrix still holds the start; e and f are
  // its horizontal and vertical shift.
  const { e, f } = new DOMMatrix(getComputedStyle(popup).transform);
  expect([e, f]).toEqual([x * clientWidth, y * clientHeight]);
  // Ends the movement at once instead of waiting for it. The class must then go; for an unknown
  // animation it was never added.
  for (const transition of popup.getAnimations()) transition.finish();
  await vi.waitFor(() => expect(popup.className).toBe('zux-popup'));
});

describe('with a model that takes its time', () => {
  const calls = useJava();

  it('opens also when the button has been drawn anew meanwhile', () => {
    const jobs = ['a', 'b'].map((name) => ({ name, done: 0 }));
    showPage(
      `<zux:iterator value="#{jobs}" var="job"><zux:commandButton text="#{job.name}">
        <zux:actionListener binding="#{sync}"/><zux:showPopupBehavior popupId="it"/>
      </zux:commandButton></zux:iterator><zux:popup id="it"/>`,
      { jobs },
    );
    qiv.vq.environment.profile = { dtMode: false, mockData: false, useBatchProcessing: true };
    // Only these two timers are faked, so that the rest of the browser's timing stays real.
    vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
    const [, button] = document.querySelectorAll('.zux-commandButton');
    touch(button);
    // The changed job gives its row a new node and button while the tap still waits for the model.
    setVariable('jobs', [{ ...jobs[1], done: 5 }]);
    vi.advanceTimersByTime(10_000);
    vi.useRealTimers();
    expect(button.isConnected).toBe(false);
    // The answer comes only now, when the button that was tapped is gone, and the popup has to
    // open nevertheless.
    calls[0].succeed([null]);
    expect(popupOf('it')).not.toBeNull();
  });
});
