import { beforeEach, expect, it } from 'vitest';
import { showPage } from '../../../test/show-page';
import { addVariable, getLocalValue, processDataChangeEvent } from '../../core';
import { useJava } from '../../core/java.fixture';
import { byId, make } from '../../platform/dom';
import {
  ActionEvent,
  getPageRootNode,
  hasCollection,
  isWaitingForRows,
  processZuxEvent,
  registerRenderers,
  updateRows,
  visitRows,
  walkRows,
  type ZuxNode,
  ZuxNodeChangeResult,
  ZuxNodeStates,
} from '..';

const calls = useJava();
const MARKS = ['mark'];

/** The values of the marks, which have no elements of their own; each must be that of its row, if that is known. */
function readMarks(node: ZuxNode): string {
  const values: unknown[] = [];
  walkRows(node, (key, row) => {
    const value = node.getChildren('mark', key)[0].getAttribute('value');
    values.push(row === null || value === getLocalValue('#{row.n}') ? value : '?');
  });
  return values.join();
}

registerRenderers('zux', {
  view: (node) => make('div', null, ...node.renderSubNodes()),
  /** Draws its rows itself, as a chart does. */
  sketch: {
    createChildrenNodes(node) {
      if (hasCollection(node) && !isWaitingForRows(node)) {
        updateRows(node, MARKS, null);
        node.setState(ZuxNodeStates.ABLE_TO_RENDER);
      }
      return true;
    },
    visitChildren: (node, context, callback) => visitRows(node, MARKS, context, callback),
    updateChildren(node, change) {
      updateRows(node, MARKS, change.getCollectionChange('value'));
      return ZuxNodeChangeResult.REFRESH;
    },
    getDescendentChangeAction: () => ZuxNodeChangeResult.REFRESH,
    create: (node) => make('div', null, readMarks(node)),
    refresh(node) {
      byId(node.getId())!.textContent = readMarks(node);
    },
  },
});

const show = (value: string) =>
  showPage(`<zux:sketch id="it" value="#{${value}}" var="row"><zux:facet name="mark">
    <zux:mark value="#{row.n}"><zux:setPropertyListener from="#{row.n}" to="#{chosen}"/></zux:mark>
  </zux:facet></zux:sketch>`);
const collection = (rows: Record<string, { n: number }>, ...late: string[]) => ({
  '.type': 'TreeBindings',
  id: 'ages',
  treeNodeBindings: { keys: [...Object.keys(rows), ...late], providers: rows },
});

beforeEach(() => addVariable('row', 'of the page'));

it('stamps facets for each row, again when there are others, and lets the old drawing stay until then', () => {
  addVariable('ages', { collectionModel: collection({ a: { n: 1 }, b: { n: 2 } }) });
  const page = show('ages.collectionModel');
  const drawing = byId('it');
  processDataChangeEvent({
    variableChanges: { 'ages.collectionModel': collection({ b: { n: 3 } }, 'c') },
  });
  expect(page.textContent).toBe('1,3');
  calls[0].succeed({ c: { n: 4 } });
  expect([page.textContent, byId('it')]).toEqual(['3,4', drawing]);
  expect([...getPageRootNode()!.getChildren()[0].childNodes.getRowKeys()]).toEqual(['b', 'c']);
  expect(getLocalValue('#{row}')).toBe('of the page');
});

it('tells listeners in the rows of a plain list which row is theirs', () => {
  addVariable('list', [{ n: 1 }, { n: 2 }]);
  expect(show('list').textContent).toBe('1,2');
  qiv.vq.environment.profile = { dtMode: false, mockData: false, useBatchProcessing: true };
  const [mark] = getPageRootNode()!.getChildren()[0].getChildren('mark', 1);
  processZuxEvent(mark, 'action', undefined, undefined, new ActionEvent());
  const value = expect.stringMatching(/^#{list\[.1.\]\.n}$/);
  expect(calls[0].params[1]).toMatchObject([{ params: [[{ name: '#{chosen}', value }]] }]);
  calls[0].succeed([]);
});
