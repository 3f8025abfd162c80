import { afterAll, beforeAll, beforeEach, expect, it, vi } from 'vitest';
import { serveFiles } from '../../../test/served-files';
import { touch } from '../../../test/touch';
import '../../controller';
import { FakeJava } from '../../controller/java.fixture';
import { addErrorHandler, processDataChangeEvent, removeErrorHandler, removeVariable } from '../../core';
import { byId, getData, make } from '../../platform/dom';
import { acceptEvent, doNavigation, navigateTo, registerFocus, registerWriter } from '..';
import { showFirstZuxPage } from '../boot/show-first-page';

const page = (content: string) => `<zux:view xmlns:zux="http://qiv.example/qiv/vq/zux">${content}</zux:view>`;
const views = ['jobs', 'job', 'missing', 'faulty'];
const cases = [...views, 'blank', 'visit'].map(
  (view) => `<control-flow-case>
    <from-outcome>${view}</from-outcome><to-activity-id>${view}</to-activity-id>
    <transition>${view === 'job' ? 'turn' : 'none'}</transition>
  </control-flow-case>`,
);
const files = {
  'js/zux-resources.json': '{}',
  '/f/public_html/qivc-mobile-config.xml': `<qivc-mobile-config>
    ${views.map((view) => `<view id="${view}"><page>/${view}.zux</page></view>`).join('')}
    <view id="blank"/>
    <task-flow-call id="visit">
      <task-flow-reference><document>/visit.xml</document><id>visit</id></task-flow-reference>
      <return-value><name>count</name></return-value>
      <after-listener>#{visits.show}</after-listener>
    </task-flow-call>
    <control-flow-rule><from-activity-id>*</from-activity-id>${cases.join('')}</control-flow-rule>
  </qivc-mobile-config>`,
  '/f/public_html/jobs.zux': page(`
    <zux:loadBundle basename="texts.Jobs" var="texts"/>
    <zux:text id="title" value="Jobs"/><zux:text id="count" value="#{jobs.count}"/>`),
  '/f/public_html/visit.xml': `<task-flow-definition id="visit"><default-activity>job</default-activity>
    <initializer>#{visits.open}</initializer>
    <return-value-definition><name>count</name><value>#{jobs.count}</value></return-value-definition>
    <view id="job"><page>/job.zux</page></view>
    <task-flow-return id="done"><outcome><name>done</name></outcome></task-flow-return>
    <task-flow-return id="blank"><outcome><name>blank</name></outcome></task-flow-return>
    <control-flow-rule><from-activity-id>*</from-activity-id>
      <control-flow-case><from-outcome>done</from-outcome><to-activity-id>done</to-activity-id></control-flow-case>
      <control-flow-case><from-outcome>blank</from-outcome><to-activity-id>blank</to-activity-id></control-flow-case>
    </control-flow-rule></task-flow-definition>`,
  '/f/public_html/job.zux': page('<zux:text id="title" value="Job"/>'),
  '/f/public_html/faulty.zux': '<zux:faulty xmlns:zux="http://qiv.example/qiv/vq/zux"/>',
};

const { zux: internals } = qiv.vq.internal;
const errorHandler = internals.errorHandlerImpl;
const told: string[] = [];
const life: string[] = [];
const moves: string[] = [];
const asked: string[] = [];
let askedFirst: string[];
let loaded: string[];
/** The call that gets no answer the next time it is made. */
let lost = '';
let answerLate: () => void;
/** Whether the Java side does nothing else meanwhile. */
let isBusy = false;
let java: FakeJava;
let isInkOut = false;

beforeAll(async () => {
  document.body.replaceChildren(make('div', { id: 'bodyPage' }), make('div', { id: 'zux-loading' }));
  history.replaceState(null, '', '?featureRoot=/f&file=jobs.zux');
  qiv.vq.environment.profile = { dtMode: false, mockData: false };
  internals.errorHandlerImpl = (request, error) => {
    told.push((error as Error).message);
    errorHandler(request, error);
  };
  addErrorHandler(internals.errorHandlerImpl);
  loaded = serveFiles(files);
  java = new FakeJava();
  java.values = { '#{jobs.count}': 4 };
  const { integration } = container.internal.device;
  const { invoke } = integration.vmchannel;
  integration.vmchannel.invoke = (request, ...callbacks) => {
    const call = `${request.method} ${request.method === 'getValue' ? request.params.flat()[0] : ''}`.trim();
    const answer = () => invoke(request, ...callbacks);
    asked.push(call);
    if (call === lost) {
      lost = '';
      answerLate = answer;
    } else if (isBusy && !lost) {
      const before = answerLate;
      answerLate = () => {
        before();
        answer();
      };
    } else {
      answer();
    }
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
    view(node) {
      if (isInkOut) {
        throw new Error('out of ink');
      }
      return make('div', null, ...node.renderSubNodes());
    },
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
  await eventually(() => expect(shown()).toBe('Jobs 4'));
  askedFirst = [...asked];
});

afterAll(() => {
  vi.unstubAllGlobals();
  removeErrorHandler(internals.errorHandlerImpl);
  internals.errorHandlerImpl = errorHandler;
});

/** Each test begins on the first page, with no way back. */
beforeEach(async () => {
  closeMessages();
  java.methods = { '#{visits.open}': () => null, '#{visits.show}': () => null };
  processDataChangeEvent({ variableChanges: { 'jobs.count': 4 } });
  const { ViewHistory } = qiv.vq.internal.controller;
  let view: unknown;
  while (view !== ViewHistory.peek()) {
    view = ViewHistory.peek();
    await go('__back');
  }
  told.length = life.length = moves.length = 0;
});

/** On a busy machine the page takes its time. */
const eventually = (check: () => void) => vi.waitFor(check, 4000);
/** The texts of the page on the screen; nothing but one page may be there at rest. */
const shown = () =>
  [...document.querySelectorAll('.zux-view-container')]
    .map((container) => (container.matches('.current') ? '' : '(not current) ') + textOf(container))
    .join(' | ');
function closeMessages(): void {
  const box = document.querySelector('.messageBox');
  if (box) {
    getData(box, 'messageBox')!.hide();
  }
}
const messages = () => [...document.querySelectorAll('.zux-messages-text')];
const textOf = (container: Element) =>
  [...container.querySelectorAll('p')].map((text) => text.textContent).join(' ');

async function go(action: string): Promise<string> {
  doNavigation(action);
  expect(internals._showLoadingCalls).toBe(1);
  await eventually(() => expect(internals._showLoadingCalls).toBe(0));
  expect(zux.transitioning).toBe(false);
  return shown();
}

it('shows the first page, asks for little and shows what the model changes', () => {
  expect(askedFirst).toEqual([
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
  processDataChangeEvent({ variableChanges: { 'jobs.count': 5 } });
  expect(shown()).toBe('Jobs 5');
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

it('has the new page write to its own bindings when the model wants to keep the former ones', async () => {
  java.refused = 'setContext';
  expect([await go('job'), java.container]).toEqual(['Job', '/job.zux']);
  expect([await go('__back'), java.container]).toEqual(['Jobs 4', '/jobs.zux']);
});

it('lets the page go when a component of it still waits for an answer', async () => {
  const title = byId('title')!;
  const { parent } = getData(title, 'zuxNode')!;
  await go('job');
  expect([title.parentElement, parent?.getChildren()]).toEqual([null, []]);
});

it('commits what is being typed first', async () => {
  const field = make('input');
  document.querySelector('.current')?.append(field);
  registerFocus(field);
  registerWriter(field, () => life.push('commit'));
  field.focus();
  await go('elsewhere');
  expect(life).toEqual(['commit', 'preDestroy Jobs', 'preDestroy 4']);
});

it('commits what is typed during a long wait before the model turns to the next page', async () => {
  const left = document.querySelector<HTMLElement>('.current')!;
  const field = make('input');
  left.append(field);
  registerFocus(field);
  registerWriter(field, () => asked.push(`commit${left.inert ? ' too late' : ''}`));
  java.methods['#{jobs.next}'] = () => 'job';
  lost = 'evaluateMethodExpression';
  doNavigation('#{jobs.next}');
  field.focus();
  asked.length = 0;
  answerLate();
  await eventually(() => expect(shown()).toBe('Job'));
  expect([asked.slice(0, 2), left.inert]).toEqual([['commit', 'setContext'], true]);
  expect(await go('__back')).toBe('Jobs 4');
});

it('asks a method for the outcome', async () => {
  java.methods['#{jobs.next}'] = () => 'job';
  expect(await go('#{jobs.next}')).toBe('Job');
  await go('__back');
});

it.each([
  ['leads nowhere', 'elsewhere', []],
  ['leads back, where there is nothing', '__back', []],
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

it.each([
  ['evaluateMethodExpression', '#{jobs.next}'],
  ['pushPageFlowScope', 'visit'],
  ['setContext', 'jobs'],
  ['loadBundle', 'jobs'],
  ['getValue #{jobs.count}', 'jobs'],
])('lives on when %s gets no answer', async (call, action) => {
  expect(await go('job')).toBe('Job');
  java.methods['#{jobs.next}'] = () => 'jobs';
  java.values['#{jobs.count}'] = 4;
  removeVariable('jobs');
  lost = call;
  doNavigation(action);
  await eventually(() => expect(lost).toBe(''));
  internals.killLoadingIndicator();
  expect(messages()).toEqual([]);
  touch(document.body);
  acceptEvent();
  expect(messages()).toHaveLength(1);
  await eventually(() => expect(internals._showLoadingCalls).toBe(0));
  await eventually(() => expect(shown()).toBe('Job'));
  answerLate();
  await new Promise((resolve) => setTimeout(resolve, 20));
  await eventually(() =>
    expect([shown(), java.scopes.length, internals._isInsideCriticalSection()]).toEqual(['Job', 1, false]),
  );
  expect(await go('jobs')).toBe('Jobs 4');
  expect([told, messages().length]).toEqual([[], 1]);
});

it('waits on as long as answers come, however long they take altogether', async () => {
  lost = 'pushPageFlowScope';
  doNavigation('visit');
  await eventually(() => expect(lost).toBe(''));
  internals.killLoadingIndicator();
  lost = 'evaluateMethodExpression';
  answerLate();
  await eventually(() => expect(lost).toBe(''));
  touch(document.body);
  expect([messages().length, internals._showLoadingCalls]).toEqual([0, 1]);
  answerLate();
  await eventually(() => expect([shown(), internals._showLoadingCalls]).toEqual(['Job', 0]));
  expect(await go('__back')).toBe('Jobs 4');
});

const fail = () => {
  throw new Error('no connection');
};
it.each([
  ['an after-listener that throws', 'done', () => Object.assign(java.methods, { '#{visits.show}': fail })],
  ['a return value that is refused', 'done', () => Object.assign(java, { refused: 'setValue' })],
  ['beans that are refused', 'done', () => Object.assign(java, { refused: 'setBeanDefinitions' })],
  ['a view without a page', 'blank', () => undefined],
])('shows the view that called the flow when the return fails by %s', async (_case, outcome, breakIt) => {
  vi.stubGlobal('alert', () => undefined);
  expect(await go('visit')).toBe('Job');
  breakIt();
  expect(await go(outcome)).toBe('Jobs 4');
  expect([told.length, messages().length, java.scopes.length]).toEqual([1, 1, 1]);
  java.methods['#{visits.show}'] = () => null;
  expect([await go('job'), await go('__back')]).toEqual(['Job', 'Jobs 4']);
});

it('tells once what fails first the listener of a tap and then its way', async () => {
  java.methods['#{visits.show}'] = fail;
  await go('visit');
  errorHandler(null, new Error('no connection'));
  expect(await go('done')).toBe('Jobs 4');
  expect(messages().map(({ textContent }) => textContent)).toEqual(['no connection']);
  java.methods['#{visits.show}'] = () => null;
});

it.each([
  ['a flow that opens slowly', 'visit', 'Job'],
  ['a slow return, which has left the page of the tap', 'done', 'Jobs 4'],
])('lets a tap wait for what it has ended: %s', async (_case, action, page) => {
  if (action === 'done') {
    await go('visit');
  }
  lost = 'evaluateMethodExpression';
  isBusy = true;
  doNavigation(action);
  await eventually(() => expect(lost).toBe(''));
  internals.killLoadingIndicator();
  if (acceptEvent()) {
    navigateTo('job');
  }
  await new Promise((resolve) => setTimeout(resolve, 20));
  isBusy = false;
  answerLate();
  await eventually(() => expect([shown(), internals._showLoadingCalls]).toEqual([page, 0]));
  expect([told, messages().length, java.scopes.length]).toEqual([[], 1, 1]);
  expect(await go(page === 'Job' ? '__back' : 'elsewhere')).toBe('Jobs 4');
});

it.each([
  ['pushPageFlowScope', 'visit'],
  ['popPageFlowScope', 'done'],
])(
  'takes no more input and shows nothing new once the model turns to another flow by %s',
  async (call, action) => {
    if (action === 'done') {
      await go('visit');
    }
    const current = () => document.querySelector<HTMLElement>('.current')!;
    const field = make('input');
    current().append(field);
    lost = call;
    doNavigation(action);
    await eventually(() => expect(lost).toBe(''));
    const page = shown();
    processDataChangeEvent({ variableChanges: { 'jobs.count': 5 } });
    expect(shown()).toBe(page);
    internals.killLoadingIndicator();
    field.focus();
    expect(document.activeElement).not.toBe(field);
    touch(document.body);
    await eventually(() => expect([shown(), internals._showLoadingCalls]).toEqual(['Jobs 5', 0]));
    expect(messages().length).toBe(1);
    touch(document.querySelector('.zux-messages-btn')!);
    await eventually(() => expect(current().inert).toBe(false));
    answerLate();
    expect([await go('job'), await go('__back'), java.scopes.length]).toEqual(['Job', 'Jobs 5', 1]);
  },
);

it('tries again with the next touch when the page that the user returns to fails', async () => {
  expect(await go('job')).toBe('Job');
  isInkOut = true;
  expect(await go('__back')).toBe('Job');
  expect(told).toEqual(['out of ink']);
  isInkOut = false;
  touch(document.body);
  await eventually(() => expect([shown(), internals._showLoadingCalls]).toEqual(['Jobs 4', 0]));
  expect([await go('job'), await go('__back')]).toEqual(['Job', 'Jobs 4']);
});

it('moves on to a placeholder at once when the application wants that', async () => {
  internals.transitionAfterRender = false;
  expect([await go('job'), await go('__back')]).toEqual(['Job', 'Jobs 4']);
  expect(moves).toEqual(['forwards to ""', 'back to ""']);
  internals.transitionAfterRender = true;
  expect(loaded.filter((file) => file.endsWith('/job.zux'))).toHaveLength(1);
});
