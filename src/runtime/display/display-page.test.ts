import { afterAll, beforeAll, expect, it, vi } from 'vitest';
import { serveFiles } from '../../../test/served-files';
import '../../controller';
import { addVariable } from '../../core';
import { make } from '../../platform/dom';
import { displayZuxPage, markNodeForUpdate, ZuxNodeStates, ZuxNodeUpdateArguments } from '..';

const page = (content: string) => `<zux:view xmlns:zux="http://qiv.example/qiv/vq/zux">${content}</zux:view>`;

beforeAll(() => {
  qiv.vq.environment.profile = { dtMode: false, mockData: true };
  document.body.replaceChildren(make('div', { id: 'bodyPage' }));
  serveFiles({
    'js/zux-resources.json': '{}',
    'model.jso': '{}',
    'rows.zux': page('<zux:rows id="rows" value="#{rows}"/>'),
  });
  zux.registerRenderers('zux', { view: (node) => make('div', null, ...node.renderSubNodes()) });
});

afterAll(() => vi.unstubAllGlobals());

it('draws a page that waited only for a component to load its rows', async () => {
  let isLoading = false;
  zux.registerRenderers('zux', {
    rows: {
      createChildrenNodes(node) {
        if (!isLoading) {
          isLoading = true;
          node.setState(ZuxNodeStates.WAITING_ON_EL_EVALUATION);
          const request = new ZuxNodeUpdateArguments();
          request.setAffectedAttribute(node, 'value');
          setTimeout(() => markNodeForUpdate(request));
        }
        return true;
      },
      create: () => make('ul', null, 'all rows'),
    },
  });
  addVariable('rows', [1, 2]);
  const [container] = await displayZuxPage('rows.zux');
  expect(container.textContent).toBe('all rows');
});
