import { afterAll, beforeEach, expect, it, vi } from 'vitest';
import { page } from 'vitest/browser';
import '../../css/core.css';
import '../../css/common-tags.css';
import '../../css/page-transitions.css';
import '../../css/panel-splitter.css';
import '../../css/panels.css';
import { showPage } from '../../../test/show-page';
import { touch } from '../../../test/touch';
import { setVariable } from '../../core';
import { byId, getData, make, raise } from '../../platform/dom';
import '../common';
import '../panels';
import '.';

async function resize(width: number, height: number): Promise<void> {
  await page.viewport(width, height);
  await vi.waitFor(() => expect([innerWidth, innerHeight]).toEqual([width, height]));
}

const turn = (to: 'portrait' | 'landscape') => (to === 'portrait' ? resize(300, 500) : resize(500, 300));

const quick = make('style', null, '.zux-panelSplitter * { transition-duration: 0.1s !important; }');

beforeEach(async () => {
  await turn('landscape');
  document.head.append(quick);
  document.dir = '';
  qiv.vq.internal.zux._nonOrwickClientStateMap = {};
  qiv.vq.internal.zux._volatileStateMap = {};
});
afterAll(async () => {
  quick.remove();
  document.dir = '';
  qiv.vq.internal.zux._nonOrwickClientStateMap = qiv.vq.internal.zux._volatileStateMap = null;
  await page.viewport(414, 896);
});

const part = (name: string) => document.querySelector<HTMLElement>(`.zux-panelSplitter_${name}`)!;
const panels = () =>
  [...part('contentContainer').children].map((panel) => `${panel.id} ${panel.classList[0]}`).join(', ');
const settled = () => vi.waitFor(() => expect(document.querySelector('.changingSelectedItem')).toBe(null));

function showSplitter(attributes = '', navigator = '<zux:outputText id="nav" value="Parts"/>') {
  showPage(
    `<zux:panelSplitter id="it" selectedItem="#{selected}" ${attributes}>
      <zux:facet name="navigator">${navigator}</zux:facet>
      <zux:panelItem id="a"><zux:spacer height="900"/></zux:panelItem>
      <zux:panelItem id="b" inlineStyle="color: red"><zux:outputText value="#{title}"/></zux:panelItem>
      <zux:panelItem id="c" animation="flipUp"/>
    </zux:panelSplitter>`,
    { selected: 'a', title: 'Tools', position: null },
  );
}

/** The places of an element's start and end sides, from the start side of the page. */
function extentOf(element: HTMLElement): number[] {
  const { left, right } = element.getBoundingClientRect();
  const places = document.dir === 'rtl' ? [innerWidth - right, innerWidth - left] : [left, right];
  return places.map(Math.round);
}

it.each([
  ['ltr', 'position="#{position}"', 156],
  ['rtl', 'position="40%"', 200],
])('has its navigator beside the content or behind a button in %s pages', async (dir, attributes, width) => {
  document.dir = dir;
  await turn('landscape');
  showSplitter(attributes);
  const button = part('button');
  const closed = () => [
    part('navPortrait').getAttribute('aria-hidden'),
    button.getAttribute('aria-expanded'),
  ];
  const extents = () => [byId('nav')!.parentElement!, part('contentContainer')].map(extentOf);
  const beside = [
    [0, width],
    [width, 500],
  ];
  expect(extents()).toEqual(beside);
  expect(button.checkVisibility()).toBe(false);

  await turn('portrait');
  const behind = [
    [-252, 0],
    [20, 300],
  ];
  await vi.waitFor(() => expect(extents()).toEqual(behind));
  expect(closed()).toEqual(['true', 'false']);
  for (const closing of [button, part('screenPortrait')]) {
    touch(button);
    await vi.waitFor(() => expect(extents()[0]).toEqual([0, 252]));
    expect([...closed(), extentOf(button)[0]]).toEqual(['false', 'true', 252]);
    touch(closing);
    await vi.waitFor(() => expect(extents()).toEqual(behind));
  }

  touch(button);
  await turn('landscape');
  await vi.waitFor(() => expect(extents()).toEqual(beside));
  expect([...closed(), part('screenPortrait').style.display]).toEqual(['true', 'false', 'none']);
});

it('keeps the focus when the page turns, and moves it to the button that hides what had it', async () => {
  await turn('portrait');
  showSplitter('', '<zux:commandButton id="all" text="All parts"/>');
  touch(part('button'));
  const all = byId('all')!;
  await vi.waitFor(() => {
    all.focus();
    expect(document.activeElement).toBe(all);
  });
  await turn('landscape');
  await vi.waitFor(() => expect(part('screenPortrait').style.display).toBe('none'));
  expect(document.activeElement).toBe(all);
  await turn('portrait');
  await vi.waitFor(() => expect(document.activeElement).toBe(part('button')));
  await turn('landscape');
  await vi.waitFor(() => expect(document.activeElement).toBe(part('navLandscape')));
});

it('takes no keyboard for a turn, and keeps its navigator where it is scrolled to', async () => {
  await turn('portrait');
  showSplitter('', '<zux:spacer height="900"/><zux:inputText id="search"/>');
  touch(part('button'));
  const isOpen = () => part('button').getAttribute('aria-expanded');
  const field = byId('search__inputElement')!;
  await vi.waitFor(() => {
    field.focus();
    expect(document.activeElement).toBe(field);
  });
  part('navPortrait').scrollTop = 250;
  await resize(300, 250);
  expect([isOpen(), document.activeElement]).toEqual(['true', field]);
  // The keyboard goes after the focus.
  field.blur();
  raise(byId('it')!, 'resize');
  await resize(300, 500);
  expect([isOpen(), part('navPortrait').scrollTop]).toEqual(['true', 250]);
  // This time the view stays low.
  field.focus({ preventScroll: true });
  await resize(300, 250);
  field.blur();
  await vi.waitFor(() => expect(isOpen()).toBe('false'), 3000);
  expect(part('navLandscape').scrollTop).toBe(250);
});

it('does without a navigator that shows nothing', () => {
  showSplitter('', '<zux:outputText rendered="false"/>');
  expect(part('contentContainer').matches('.zux-noNavigation:only-child')).toBe(true);
});

it.each([
  ['a', 'a current'],
  ['b', 'b current'],
  ['gone', 'a current'],
  [null, 'a current'],
])('shows the panel for %s', (selected, shown) => {
  showSplitter();
  const first = byId('a');
  setVariable('selected', selected);
  expect(panels()).toBe(shown);
  expect(byId('a')).toBe(shown === 'a current' ? first : null);
  expect(qiv.vq.internal.zux._volatileStateMap).toEqual({ it: { resolvedSelectedItemId: shown[0] } });
});

it.each(['SlideLeft', 'slideEnd', 'slideDown', 'flipEnd'])(
  'moves panels by %s while the page waits',
  async (animation) => {
    showSplitter(`animation="${animation}"`);
    const content = part('contentContainer');
    content.scrollTop = 250;
    setVariable('selected', 'b');
    expect(panels()).toBe('a current, b showing');
    expect([content.scrollTop, byId('a')!.offsetTop]).toEqual([0, -250]);
    setVariable('title', 'Pump');
    expect(byId('b')!.textContent).toBe('Tools');
    await settled();
    expect([panels(), byId('b')!.textContent, byId('b')!.style.color]).toEqual(['b current', 'Pump', 'red']);
    setVariable('selected', 'c');
    expect([panels(), byId('c')!.matches('.face')]).toEqual(['b current, c showing', true]);
    await settled();
    expect(panels()).toBe('c current');
  },
);

it('is drawn anew when more has changed, where it was scrolled to', () => {
  showSplitter('animation="slideLeft" shortDesc="#{title}"');
  part('contentContainer').scrollTop = 250;
  const splitter = byId('it');
  setVariable('title', 'Van');
  expect(byId('it')).not.toBe(splitter);
  expect(part('contentContainer').scrollTop).toBe(250);
  getData(byId('it')!, 'zuxNode')!.rerenderNode();
  expect(panels()).toBe('a current');
});

it('keeps the height that it is given', () => {
  showPage('<zux:panelSplitter id="it" inlineStyle="height: 90px"><zux:panelItem/></zux:panelSplitter>');
  expect(byId('it')!.offsetHeight).toBe(90);
});

it.each([
  ['has what tabs above it leave of the page', '', 480],
  ['keeps its own height below tabs', 'height: 600px', 600 + 50 + 16],
])('%s', (_case, inlineStyle, bottom) => {
  showPage(`<zux:panelPage inlineStyle="height: 480px"><zux:panelGroupLayout inlineStyle="height: 50px"/>
    <zux:panelSplitter id="it" inlineStyle="${inlineStyle}"><zux:panelItem/></zux:panelSplitter></zux:panelPage>`);
  const page = document.querySelector('.zux-panelPage-content')!.getBoundingClientRect();
  expect(byId('it')!.getBoundingClientRect().bottom - page.top).toBe(bottom);
});
