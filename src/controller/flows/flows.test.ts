import { afterEach, expect, it, vi } from 'vitest';
import { serveFiles } from '../../../test/served-files';
import '..';
import type { MethodCallActivity, TaskFlowCallActivity, ViewActivity } from './activities';
import { ActivityId, logicalViewIdToActivityId } from './activity-id';
import { getTaskFlowDefinition, readBootstrapFlow } from './metadata-service';
import type { TaskFlowDefinition } from './task-flow-definition';
import { TaskFlowId } from './task-flow-id';

afterEach(() => vi.unstubAllGlobals());

function readFlow(content: string): TaskFlowDefinition {
  serveFiles({
    'a.xml': `<f:flows xmlns:f="x"><task-flow-definition id="a">${content}</task-flow-definition></f:flows>`,
  });
  let flow: TaskFlowDefinition | undefined;
  getTaskFlowDefinition(
    new TaskFlowId('a.xml', 'a'),
    (_id, definition) => {
      flow = definition;
    },
    (_id, message) => expect.unreachable(message),
  );
  return flow!;
}

it('merges the rules of an activity', () => {
  const rule = (...outcomes: string[]) =>
    `<control-flow-rule><from-activity-id>home</from-activity-id>${outcomes
      .map((outcome, index) => {
        const from = outcome && `<from-outcome>${outcome}</from-outcome>`;
        return `<control-flow-case>${from}<to-activity-id>${outcome}${index}</to-activity-id></control-flow-case>`;
      })
      .join('')}</control-flow-rule>`;
  const targets = (...rules: string[]) =>
    readFlow(rules.join(''))
      .controlFlowRules.get('home')
      ?.controlFlowCases.map((flowCase) => flowCase.targetActivityId.localActivityId);
  expect(targets(rule('a', 'b'), rule('b', 'c'))).toEqual(['a0', 'b0', 'c1']);
  // Stored files may rely on it: a new outcome takes the place of the fallback.
  expect(targets(rule('a', ''), rule('go'))).toEqual(['a0', 'go0']);
});

it('reads activities as they are written', () => {
  const flow = readFlow(`
    <view id="constructor"><page>first.zux</page><page>a.zux</page></view>
    <x:method-call xmlns:x="y" id="call">
      <method><![CDATA[#{a.b}]]></method>
      <outcome><to-string/><fixed-outcome>done</fixed-outcome></outcome>
      <return-value></return-value>
    </x:method-call>
    <task-flow-call id="sub">
      <task-flow-reference><document>flows/x.xml</document><id>x</id></task-flow-reference>
      <before-listener>
        #{a.log}</before-listener>
    </task-flow-call>
    <view><page>nameless.zux</page></view>
    <input-parameter-definition><name>n</name><required/></input-parameter-definition>`);
  expect([...flow.activities.keys()]).toEqual(['constructor', 'call', 'sub']);
  expect((flow.activities.get('constructor') as ViewActivity).vdlDocumentPath).toBe('/a.zux');
  expect(flow.activities.get('call') as MethodCallActivity).toMatchObject({
    methodElExpression: '',
    defaultOutcome: null,
    convertToString: true,
    returnValue: null,
  });
  const call = flow.activities.get('sub') as TaskFlowCallActivity;
  expect(call.taskFlowReference).toBe('flows/x.xml#x');
  expect(call.beforeListener).toBe('\n        #{a.log}');
  expect(flow.inputParams).toMatchObject([{ name: 'n', valueExpression: '', required: true }]);
});

it.each([
  ['/data/f1', '/a.xml', true],
  ['/data/f1', 'flows/../a.xml', true],
  ['/data/f1', '/../../uploads/a.xml', false],
  ['/data/f1', '/.%2E/a.xml', false],
  ['/data/f1', '/..%2F..%2fuploads/a.xml', false],
  ['/data/f1', '..\\a.xml', false],
  [null, 'flows/a.xml', true],
  [null, '//other.example/a.xml', false],
  [null, 'http://other.example/a.xml', false],
])('looks for flows in the public folder: %s, %s', (root, document, isAsked) => {
  qiv.FEATURE_ROOT = root;
  const asked = serveFiles({});
  const fail = vi.fn();
  getTaskFlowDefinition(new TaskFlowId(document, 'a'), () => expect.unreachable(), fail);
  expect([asked.length, fail.mock.calls.length]).toEqual([Number(isAsked), 1]);
  qiv.FEATURE_ROOT = null;
});

it.each([
  ['bootstrap metadata document qivc-mobile-config.xml is null', ''],
  ['failed to find qivc-mobile-config element', '<a><qivc-mobile-config/><qivc-mobile-config/></a>'],
  ['failed to find qivc-mobile-config element', '<qivc-mobile-config><view id="a"/>'],
])('refuses a start: %s', (message, file) => {
  serveFiles({ 'qivc-mobile-config.xml': file });
  vi.spyOn(console, 'error').mockImplementation(() => undefined);
  expect(readBootstrapFlow).toThrow(message);
});

it('names activities and their views', () => {
  const orders = new TaskFlowId('flows/o.xml', 'orders');
  const list = new ActivityId(orders, 'list');
  expect([String(list), list.getLogicalViewId()]).toEqual(['flows/o.xml#orders@list', '/orders/list']);
  expect(ActivityId.parse(String(list))?.equals(list)).toBe(true);
  const home = new ActivityId(null, 'home');
  expect([String(home), home.getLogicalViewId()]).toEqual(['@home', '/home']);
  expect(home.equals(new ActivityId(null, 'home')) && !home.equals(new ActivityId(orders, 'home'))).toBe(
    true,
  );
  const activityOf = (flow: TaskFlowId | null, viewId: string) =>
    logicalViewIdToActivityId(flow, viewId)?.localActivityId;
  expect(activityOf(null, '/home')).toBe('home');
  expect(activityOf(orders, '/orders/list')).toBe('list');
  expect(activityOf(orders, '/home')).toBeUndefined();
  expect(activityOf(null, '/')).toBeUndefined();
});

it('reads single elements for scripts, as records with getters', () => {
  const { documentElement: flow } = new DOMParser().parseFromString(
    `<task-flow-definition id="orders"><view id="list"/><control-flow-rule><from-activity-id>list</from-activity-id>
      <control-flow-case><to-activity-id>form</to-activity-id></control-flow-case></control-flow-rule></task-flow-definition>`,
    'text/xml',
  );
  const { TaskFlowDefinitionXmlParser, ActivityXmlParser, ControlFlowCaseXmlParser, TaskFlowId } =
    qivc.internal;
  const id = new TaskFlowId('flows/o.xml', 'orders');
  const [view, rule] = flow.children;
  const read = (record: object | null, getter: string) =>
    String((record as Record<string, () => unknown>)[getter]());
  expect([
    read(TaskFlowDefinitionXmlParser.parse('flows/o.xml', null, flow), 'getTaskFlowId'),
    read(ActivityXmlParser.parse('flows/o.xml', id, view), 'getActivityId'),
    read(ControlFlowCaseXmlParser.parse('flows/o.xml', id, rule.children[1]), 'getTargetActivityId'),
  ]).toEqual(['flows/o.xml#orders', 'flows/o.xml#orders@list', 'flows/o.xml#orders@form']);
  expect(ActivityXmlParser.parse('flows/o.xml', id, rule)).toBeNull();
  expect(TaskFlowDefinitionXmlParser.parse(null, null, null)).toBeNull();
});

it.each([
  ['parseViewActivity', '<view id="a"><page>a.zux</page></view>', { vdlDocumentPath: '/a.zux' }],
  [
    'parseRouterActivity',
    '<router id="a"><default-outcome>b</default-outcome></router>',
    { defaultOutcome: 'b' },
  ],
  [
    'parseRouterCase',
    '<case><expression>#{c}</expression><outcome>d</outcome></case>',
    { expression: '#{c}' },
  ],
  [
    'parseMethodCallActivity',
    '<method-call id="a"><method>#{c.d}</method></method-call>',
    { methodElExpression: '#{c.d}' },
  ],
  [
    'parseMethodCallParam',
    '<parameter><class>int</class><value>#{c}</value></parameter>',
    { type: 'int', valueExpression: '#{c}' },
  ],
  [
    'parseTaskFlowReturnActivity',
    '<task-flow-return id="a"><outcome><name>b</name></outcome></task-flow-return>',
    { outcomeName: 'b' },
  ],
  [
    'parseTaskFlowCallActivity',
    '<task-flow-call id="a"><after-listener>#{c.d}</after-listener></task-flow-call>',
    { afterListener: '#{c.d}' },
  ],
  [
    'parseTaskFlowCallParam',
    '<input-parameter><name>b</name><value>#{c}</value></input-parameter>',
    { name: 'b', valueExpression: '#{c}' },
  ],
] as const)('reads an element of a known kind: %s', (operation, text, fields) => {
  const { documentElement } = new DOMParser().parseFromString(text, 'text/xml');
  const { ActivityXmlParser, TaskFlowId } = qivc.internal;
  const record = ActivityXmlParser[operation]('o.xml', new TaskFlowId('o.xml', 'o'), documentElement);
  expect(record).toMatchObject(fields);
  if ('activityId' in record) {
    expect(String(record.activityId)).toBe('o.xml#o@a');
  }
});
