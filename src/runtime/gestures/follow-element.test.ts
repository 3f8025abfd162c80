import { expect, it } from 'vitest';
import '../../components/panels';
import { showPage } from '../../../test/show-page';
import { byId } from '../../platform/dom';
import { followElement } from './follow-element';

it('finds a shape that lay on top where it is read, also when its value is another one', () => {
  showPage('<zux:panelGroupLayout id="chart"/>', {});
  const draw = (shapes: string) => {
    byId('chart')!.innerHTML = `<svg>${shapes}</svg>`;
  };
  const bar = (label: string, id = '') => `<g tabindex="0" aria-label="${label}" ${id}></g>`;
  draw(`<g aria-owns="top"></g>${bar('Tue: 2')}${bar('Mon: 1', 'id="top"')}`);
  const find = followElement(byId('top')!);
  draw(bar('Mon: 3') + bar('Tue: 4'));
  expect(find()?.getAttribute('aria-label')).toBe('Mon: 3');
});
