import { expect, it } from 'vitest';
import './key-scrolling';

const area = (id: string, around: string, content: string) =>
  `<div id="${id}" class="${around}" style="height: 100px; overflow: auto">${content}<p style="height: 900px"></p></div>`;
const panel = (id: string) =>
  `<div class="zux-panelPage"><b id="above-${id}"></b>${area(id, 'zux-panelPage-content zux-scrollable', `<b id="in-${id}"></b>`)}</div>`;
const twoPages = `<div class="zux-view">${panel('list')}${panel('text')}<input><details><summary></summary></details></div>`;

it.each([
  ['a text without a panel', area('view', 'zux-view', ''), 'body', 'view'],
  ['the first page of two', twoPages, 'body', 'list'],
  ['the page that the focus stands above', twoPages, '#above-text', 'text'],
  ['only by the browser what the focus is in', twoPages, '#in-text', ''],
  ['nothing for a field', twoPages, 'input', ''],
  ['nothing for what keys open', twoPages, 'summary', ''],
])('keys scroll %s', (_case, content, focus, scrolled) => {
  document.body.innerHTML = `<div class="zux-view-container current">${content}</div>`;
  const event = new KeyboardEvent('keydown', { key: 'PageDown', bubbles: true, cancelable: true });
  document.querySelector(focus)?.dispatchEvent(event);
  const areas = [...document.querySelectorAll('[style*=overflow]')];
  expect(areas.flatMap(({ id, scrollTop }) => (scrollTop ? id : []))).toEqual(scrolled ? [scrolled] : []);
  expect(event.defaultPrevented).toBe(scrolled !== '');
});
