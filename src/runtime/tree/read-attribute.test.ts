import { expect, it } from 'vitest';
import { showPage } from '../../../test/show-page';
import { processDataChangeEvent } from '../../core';
import '../../components/common';

function show(attribute: string, value: unknown): HTMLElement {
  const page = showPage(`<zux:outputText id="it" ${attribute} value="x"/>`, { v: '' });
  processDataChangeEvent({ variableChanges: { v: value } });
  return page.querySelector('#it') as HTMLElement;
}

it.each([
  ['color: #{v}', 'black;position:fixed;inset:0;z-index:9999', 'color: black'],
  ['color: #{v}; width: 5px', 'red/*', 'color: red; width: 5px'],
  ['background: #{v}', 'url(//evil.example/x)', 'background: '],
  ['background: #{v}', String.raw`u\72l(//evil.example/x)`, 'background: u'],
  ['background: url(#{v})', 'data:image/png;base64,AA==', 'background: url(data:image/png;base64,AA==)'],
  ['background: url(#{v})', 'x);position:fixed', 'background: url(x%29;position:fixed)'],
  [`top: 0; #{v == 1 ? 'left: 0; color: red' : ''}`, 1, 'top: 0; left: 0; color: red'],
  ['width: #{v}px', 5, 'width: 5px'],
  ['margin: #{v}; width: 5px', ';', 'margin: ; width: 5px'],
  ['color: #{v}; display: none', `red"`, 'color: ; display: none'],
  ['color: #{v}; display: none', `rgb(1 2 3`, 'color: ; display: none'],
  [
    'font-family: #{v}; width: calc(#{1} * (2px))',
    `'(', "it's"`,
    `font-family: '(', "it's"; width: calc(1 * (2px))`,
  ],
  [`background: #{'u'}#{v}`, 'rl(//evil.example/x)', 'background: u'],
  ['#{v}', 'color: red; width: 5px', 'color: red; width: 5px'],
])('the style "%s" with %j', (style, value, expected) => {
  expect(show(`inlineStyle="${style}"`, value).getAttribute('style')).toBe(expected);
});

it('a long colour takes no longer than a short one', () => {
  const start = performance.now();
  const colors = ['('.repeat(40_000) + ')'.repeat(40_000), 'a'.repeat(80_000)];
  const [brackets, word] = colors.map((color) => show('inlineStyle="color: #{v} #{v}"', color).style.color);
  expect([brackets, word, performance.now() - start < 1000]).toEqual(['', '', true]);
});

it.each([
  ['badge #{v}', 'late zux-loading showing', 'badge late showing'],
  ['#{v}', ['zux-view-container\ncurrent'], 'current'],
  ['zux-popup-price #{v}', 'VntHYVTooltipPopup zux-popup', 'zux-popup-price'],
  ['#{v}', 'zux-text-sectiontitle', 'zux-text-sectiontitle'],
  [`#{v == 1 ? 'zux-popup' : ''}`, 1, 'zux-popup'],
])('the classes "%s" with %j', (styleClass, value, expected) => {
  expect(show(`styleClass="${styleClass}"`, value).className).toBe(`zux-node zux-outputText ${expected}`);
});
