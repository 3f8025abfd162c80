import { addBatchDataChangeListener, addVariable } from '../src/core';
import { noteChange } from '../src/core/el/values/question';
import { make } from '../src/platform/dom';
import { renderAndStart, ZuxTag } from '../src/runtime';
import { buildPage } from '../src/runtime/display/build-page';
import { enterCriticalSection, leaveCriticalSection } from '../src/runtime/update/critical-section';
import { handleBatchDataChangeListener } from '../src/runtime/update/data-change-listener';

/**
 * Draws a page of these tags as the runtime does, with these variables in place of a Java side; returns its
 * element. Import the component scripts that the tags need.
 */
export function showPage(tags: string, variables: Record<string, unknown> = {}): HTMLElement {
  qiv.vq.environment.profile = { dtMode: false, mockData: true };
  // What the page before still has to write, or waits for, is over by then.
  document.body.replaceChildren();
  qiv.vq.internal.zux.killLoadingIndicator();
  for (const name in variables) {
    addVariable(name, variables[name]);
    // As if the model had just told of it, whatever methods the test before has called.
    noteChange([name]);
  }
  const text = `<zux:view xmlns:zux="http://qiv.example/qiv/vq/zux">${tags}</zux:view>`;
  const page = new DOMParser().parseFromString(text, 'text/xml');
  const root = new ZuxTag(null, page.documentElement);
  const container = make('div', { class: 'zux-view-container current' });
  document.body.replaceChildren(
    make('div', { id: 'zux-loading' }),
    make('div', { id: 'bodyPage' }, container),
  );
  addBatchDataChangeListener(handleBatchDataChangeListener);
  enterCriticalSection();
  buildPage(root).done((node) => renderAndStart(() => container.append(...(node.renderNode() ?? []))));
  leaveCriticalSection();
  return container;
}
