import { afterAll, beforeAll, expect, it, vi } from 'vitest';
import { serveFiles } from '../../../test/served-files';
import '../../controller';
import { addVariable, TreeNodeIterator } from '../../core';
import { make } from '../../platform/dom';
import {
  bulkLoadProviders,
  displayZuxPage,
  markNodeForUpdate,
  ZuxNodeStates,
  ZuxNodeUpdateArguments,
} from '..';

const page = (content: string) => `<zux:view xmlns:zux="http://qiv.example/qiv/vq/zux">${content}</zux:view>`;

/** The first page reads the includes, whichever it is. */
const warn = vi.spyOn(console, 'warn').mockImplementation(() => {});

beforeAll(() => {
  qiv.vq.log.Framework.init(qiv.vq.log.level.WARNING);
  qiv.vq.environment.profile = { dtMode: false, mockData: true };
  document.body.replaceChildren(make('div', { id: 'bodyPage' }));
  const sheet = URL.createObjectURL(new Blob(['li { width: 7px }'], { type: 'text/css' }));
  serveFiles({
    'featureLevelIncludes.jso': JSON.stringify([
      { type: 'StyleSheet', file: sheet },
      { type: 'Stylesheet', file: 'slip.css' },
    ]),
    'js/zux-resources.json': '{}',
    'model.jso': '{}',
    'rows.zux': page('<zux:rows id="rows" value="#{rows}"/>'),
    'lost.zux': page('<zux:lost/><zux:text value="here"/>'),
    'one.zux': page('<zux:text value="#{lacking}"/><zux:text value="one"/>'),
    'two.zux': page('<zux:text value="#{lacking}"/><zux:text value="two"/>'),
  });
  zux.registerRenderers('zux', {
    view: (node) => make('div', null, ...node.renderSubNodes()),
    text: (node) => make('p', null, String(node.getAttribute('value') ?? '')),
  });
});

afterAll(() => vi.unstubAllGlobals());

it("draws a page that waited only for a component to load its rows, in the feature's own style", async () => {
  let isLoading = false;
  let width: string | undefined;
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
      create: () => make('ul', null, make('li', null, 'all rows')),
      init: () => {
        ({ width } = getComputedStyle(document.querySelector('li') as Element));
      },
    },
  });
  addVariable('rows', [1, 2]);
  const [container] = await displayZuxPage('rows.zux');
  expect([container.textContent, width]).toEqual(['all rows', '7px']);
  expect(warn.mock.calls.flat()).toContainEqual(expect.stringMatching(/slip\.css: .* not a "Stylesheet"/));
});

it('draws a page without the rows that do not come', async () => {
  const treeNodeBindings = { keys: ['a'], providers: {} };
  zux.registerRenderers('zux', {
    lost: {
      createChildrenNodes(node) {
        node.setState(ZuxNodeStates.INITIAL);
        const cursor = new TreeNodeIterator({ id: 'lost', treeNodeBindings }, 0);
        const nothing = () => {};
        bulkLoadProviders(cursor, 0, -1, nothing, nothing);
        return true;
      },
    },
  });
  const [container] = await displayZuxPage('lost.zux');
  expect(container.textContent).toBe('here');
});

it('draws one page after another without a value that nobody has', async () => {
  for (const name of ['one', 'two']) {
    const [container] = await displayZuxPage(`${name}.zux`);
    expect(container.textContent).toBe(name);
  }
});
