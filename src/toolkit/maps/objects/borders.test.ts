import { expect, it } from 'vitest';
import { HyvCSSStyle } from '../../../toolkit';
import { readBorder } from './borders';

it.each([
  ['border-color: #084a88; border-width: 1.5px', 'rgb(8,74,136)', 1.5],
  ['border-color: var(--own-color)', 'rgb(8,74,136)', 4],
  ['border-color: soon; border-width: 2em', '#000000', 4],
])('draws a border by «%s»', (text, color, width) => {
  document.documentElement.style.setProperty('--own-color', '#084a88');
  const stroke = readBorder(new HyvCSSStyle(text), '#000000', 4);
  expect([stroke.getColor(), stroke.getWidth()]).toEqual([color, width]);
});
