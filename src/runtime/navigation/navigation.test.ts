import { afterAll, beforeAll, beforeEach, expect, it, vi } from 'vitest';
import { serveFiles } from '../../../test/served-files';
import '../../controller';
import { FakeJava } from '../../controller/java.fixture';
import { addErrorHandler, processDataChangeEvent, removeErrorHandler } from '../../core';
import { make } from '../../platform/dom';
import { doNavigation, registerBlur, registerFocus } from '..';
import { showFirstZuxPage } from '../boot/show-first-page';

const page = (content: string) => `<zux:view xmlns:zux="http://qiv.example/qiv/vq/zux">${content}</zux:view>`;
const views = ['jobs', 'job', 'missing', 'faulty'];
const cases = views.map(
  (view) => `<control-flow-case>
    <from-outcome>${view}</from-outcome><to-activity-id>${view}</to-activity-id>
    <transition>${view === 'job' ? 'turn' : 'none'}</transition>
  </control-flow-case>`,
);
const files = {
  'js/zux-resources.json': '{}',
  '/f/public_html/qivc-mobile-config.xml': `<qivc-mobile-config>
    ${views.map((view) => `<view id="${view}"><page>/${view}.zux</page></view>`).join('')}
    <control-flow-rule><from-activity-id>*</from-activity-id>${cases.join('')}</control-flow-rule>
  </qivc-mobile-config>`,
  '/f/public_html/jobs.zux': page(`
    <zux:loadBundle basename="texts.Jobs" var="texts"/>
    <zux:text id="title" value="Jobs"/><zux:text id="count" value="#{jobs.count}"/>`),
  '/f/public_html/job.zux': page('<zux:text id="title" value="Job"/>'),
  '/f/public_html/faulty.zux': page('<zux:faulty/>'),
};

const { zux: internals } = qiv.vq.internal;
const errorHandler = internals.errorHandlerImpl;
const told: string[] = [];
const life: string[] = [];
const moves: string[] = [];
const asked: string[] = [];
let loaded: string[];
let java: FakeJava;

beforeAll(async () => {
  document.body.replaceChildren(make('div', { id: 'bodyPage' }), make('div', { id: 'zux-loading' }));
  history.replaceState(null, '', '?featureRoot=/f&file=jobs.zux');
  qiv.vq.environment.profile = { dtMode: false, mockData: false };
  internals.errorHandlerImpl = (_request, error) => told.push((error as Error).message);
  addErrorHandler(internals.errorHandlerImpl);
  loaded = serveFiles(files);
  java = new FakeJava();
  java.values = { '#{jobs.count}': 3 };
  const { integration } = container.internal.device;
  const { invoke } = integration.vmchannel;
  integration.vmchannel.invoke = (request, ...callbacks) => {
    asked.push(`${request.method} ${request.method === 'getValue' ? request.params.flat()[0] : ''}`.trim());
    invoke(request, ...callbacks);
  };
  integration.getZuxIncludeList = (done) => {
    asked.push('getZuxIncludeList');
    done([
      { type: 'JavaScript', file: 'texts.js' },
      { type: 'JavaScript', file: 'https://x.example/maps.js' },
    ]);
  };

  const note = (step: string) => (_element: unknown, node: { getAttribute(name: string): unknown }) =>
    life.push(`${step} ${node.getAttribute('value')}`);
  zux.registerRenderers('zux', {
    view: (node) => make('div', null, ...node.renderSubNodes()),
    text: {
      create: (node) => make('p', null, String(node.getAttribute('value'))),
      init: note('init'),
      preDestroy: note('preDestroy'),
      destroy: note('destroy'),
    },
    faulty() {
      throw new Error('out of ink');
    },
  });
  zux.registerTransitionHandler('turn', (_leaving, [entering], isBack) => {
    expect(zux.transitioning).toBe(true);
    moves.push(`${isBack ? 'back' : 'forwards'} to "${textOf(entering)}"`);
  });
  showFirstZuxPage();
  await vi.waitFor(() => expect(shown()).toBe('Jobs 3'));
});

afterAll(() => {
  vi.unstubAllGlobals();
  removeErrorHandler(internals.errorHandlerImpl);
  internals.errorHandlerImpl = errorHandler;
});

beforeEach(() => {
  told.length = life.length = moves.length = 0;
});

/** The texts of the page on the screen; nothing but one page may be there at rest. */
const shown = () =>
  [...document.querySelectorAll('.zux-view-container')]
    .map((container) => (container.matches('.current') ? '' : '(not current) ') + textOf(container))
    .join(' | ');
const textOf = (container: Element) =>
  [...container.querySelectorAll('p')].map((text) => text.textContent).join(' ');

async function go(action: string): Promise<string> {
  doNavigation(action);
  expect(internals._showLoadingCalls).toBe(1);
  await vi.waitFor(() => expect(internals._showLoadingCalls).toBe(0));
  expect(zux.transitioning).toBe(false);
  return shown();
}

it('shows the first page, asks for little and shows what the model changes', () => {
  expect(asked).toEqual([
    'pushPageFlowScope',
    'setBeanDefinitions',
    'getZuxIncludeList',
    'setContext',
    'getValue #{applicationScope.configuration.zuxTransitionMode}',
    'setContext',
    'loadBundle',
    'getValue #{jobs.count}',
  ]);
  expect(loaded).toEqual(expect.arrayContaining(['/f/public_html/texts.js', 'https://x.example/maps.js']));
  expect([zux.getCurrentPageName(), java.container]).toEqual(['/jobs.zux', '/jobs.zux']);
  processDataChangeEvent({ variableChanges: { 'jobs.count': 4 } });
  expect(shown()).toBe('Jobs 4');
});

it('goes to a page and back, and finds the state that was left there', async () => {
  qiv.vq.api.zux.setClientState('list', 120);
  expect(await go('job')).toBe('Job');
  expect(life).toEqual(['preDestroy Jobs', 'preDestroy 4', 'destroy Jobs', 'destroy 4', 'init Job']);
  expect(qiv.vq.api.zux.getClientState('list')).toBeUndefined();
  expect(await go('__back')).toBe('Jobs 4');
  expect(qiv.vq.api.zux.getClientState('list')).toBe(120);
  expect(moves).toEqual(['forwards to "Job"', 'back to "Jobs 4"']);
  expect(told).toEqual([]);
});

it('commits what is being typed first', async () => {
  const field = make('input');
  document.querySelector('.current')?.append(field);
  registerFocus(field);
  registerBlur(field, () => life.push('commit'));
  field.focus();
  await go('elsewhere');
  expect(life).toEqual(['commit', 'preDestroy Jobs', 'preDestroy 4']);
});

it('asks a method for the outcome', async () => {
  java.methods['#{jobs.next}'] = () => 'job';
  expect(await go('#{jobs.next}')).toBe('Job');
  await go('__back');
});

it.each([
  ['leads nowhere', 'elsewhere', []],
  ['is refused', '__back', ['Navigation failed: back navigation is not valid from the current view']],
  ['has a failing method', '#{jobs.send}', ['no connection']],
  ['leads to a page without a file', 'missing', ['Unable to load the XML file: /f/public_html/missing.zux']],
  ['leads to a page that fails', 'faulty', ['out of ink']],
])('stays where it is when the action %s', async (_case, action, messages) => {
  java.methods['#{jobs.send}'] = () => {
    throw new Error('no connection');
  };
  const { ViewHistory } = qiv.vq.internal.controller;
  const view = ViewHistory.peek();
  expect(await go(action)).toBe('Jobs 4');
  expect([told, ViewHistory.peek()]).toEqual([messages, view]);
  // The page goes on to live.
  processDataChangeEvent({ variableChanges: { 'jobs.count': 5 } });
  expect(shown()).toBe('Jobs 5');
  processDataChangeEvent({ variableChanges: { 'jobs.count': 4 } });
});

it('moves on to a placeholder at once when the application wants that', async () => {
  internals.transitionAfterRender = false;
  expect([await go('job'), await go('__back')]).toEqual(['Job', 'Jobs 4']);
  expect(moves).toEqual(['forwards to ""', 'back to ""']);
  internals.transitionAfterRender = true;
  expect(loaded.filter((file) => file.endsWith('/job.zux'))).toHaveLength(1);
});
