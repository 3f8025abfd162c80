import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { serveFiles } from '../../test/served-files';
import { addVariable, getLocalValue, processDataChangeEvent, removeVariable } from '../core';
import { getInitialViewId, handleNavigation, type NavigationResult } from '.';
import { FakeJava } from './java.fixture';
import { ordersFeature } from './orders.fixture';
import { currentFlow } from './state/current-flow';

const fail = failWith('must not be called');
const NO_WAY_BACK = 'back navigation is not valid from the current view';
const { QivcContext } = qivc.internal;
const { ViewHistory } = qiv.vq.internal.controller;
const currentView = () => ViewHistory.peek()?.viewId ?? '';

type Shown = [
  isNew: boolean,
  isBack: boolean,
  viewId: string | null,
  page: string | null,
  transition: string,
];
const shown = (result: NavigationResult): Shown => [
  result.isNewViewId(),
  result.isBackNavigation(),
  result.getViewId(),
  result.getVdlDocumentPath(),
  result.getTransitionType(),
];

const start = (entryPoint: string, inputParams?: Record<string, string>) =>
  new Promise<Shown>((resolve, reject) =>
    getInitialViewId(
      { entryPoint, inputParams },
      (_request, result) => resolve(shown(result)),
      (_request, message) => reject(new Error(message)),
    ),
  );

const go = (outcome: string) =>
  new Promise<Shown>((resolve, reject) =>
    handleNavigation(
      { currentViewId: currentView(), outcome },
      (_request, result) => resolve(shown(result)),
      (_request, message) => reject(new Error(message)),
    ),
  );

let files: Record<string, string>;

beforeEach(() => {
  files = { ...ordersFeature };
  serveFiles(files);
  qiv.FEATURE_ROOT = '/f';
  for (const name of ['shop', 'orders', 'pageFlowScope']) {
    removeVariable(name);
  }
  QivcContext.reinitialize();
});
afterEach(() => {
  vi.unstubAllGlobals();
  qiv.FEATURE_ROOT = null;
});

describe('with the Java side', () => {
  let java: FakeJava;
  const calls: string[] = [];

  beforeEach(async () => {
    calls.length = 0;
    java = new FakeJava();
    java.container = 'home.zux';
    java.values = {
      '#{shop.article}': 'tea',
      '#{shop.count}': 0,
      '#{shop.isLarge}': false,
      '#{orders.isLocked}': false,
      '#{orders.total}': '',
    };
    java.methods = {
      '#{orders.open}': () => calls.push('open'),
      '#{orders.close}': () => calls.push('close'),
    };
    await new Promise<void>((resolve, reject) => QivcContext.initialize(resolve, reject));
  });

  it.each([
    ['home.zux', [true, false, '/home', '/home.zux', '']],
    ['other.zux', [true, false, 'other.zux', 'other.zux', '']],
    ['flows/order.xml#order', [true, false, '/order/form', '/order/form.zux', 'slide']],
  ])('shows %s first, with no way back', async (entryPoint, view) => {
    expect(await start(entryPoint, { count: '1' })).toEqual(view);
    expect(() => handleNavigation({ currentViewId: currentView(), outcome: '__back' }, fail, fail)).toThrow(
      NO_WAY_BACK,
    );
    expect(await go('unknown')).toEqual([false, false, null, null, 'slide']);
  });

  it('takes values into a flow and out of it, and keeps the scopes apart', async () => {
    await start('home.zux');
    addVariable('pageFlowScope', { user: 'ann' });
    expect(await go('order')).toEqual([true, false, '/order/form', '/order/form.zux', 'flip']);
    expect(java.scopes).toEqual([{}, { '#{pageFlowScope.count}': 0 }]);
    expect(getLocalValue('#{pageFlowScope.user}')).toBeUndefined();
    expect(getLocalValue('#{pageFlowScope.count}')).toBe(0);
    expect(java.beans).toEqual(['prefs', 'orders']);

    expect(await go('lines')).toEqual([true, false, '/order/lines', '/order/lines.zux', 'fade']);
    expect(await go('save')).toEqual([true, false, '/thanks', '/thanks.zux', 'slide']);
    expect(java.scopes).toEqual([{ '#{pageFlowScope.total}': '' }]);
    expect(getLocalValue('#{pageFlowScope.count}')).toBeUndefined();
    expect(java.beans).toEqual(['prefs', 'cart']);
    expect(calls).toEqual(['open', 'close']);
    expect(() => handleNavigation({ currentViewId: '/thanks', outcome: '__back' }, fail, fail)).toThrow();
  });

  it('goes back within a flow and out of it, and tells the page runtime', async () => {
    const hooks = {
      setVqContextInstance: ({ viewId }: { viewId: string }) => calls.push(`set ${viewId}`),
      removeVqContextInstance: ({ viewId }: { viewId: string }) => calls.push(`remove ${viewId}`),
    };
    const { zux: runtime } = qiv.vq.internal;
    Object.assign(qiv.vq.internal, { zux: { ...runtime, ...hooks } });
    qiv.vq.internal.useNavHandlerViewHistory = true;
    await start('home.zux');
    await go('order');
    await go('lines');
    expect(await go('__back')).toEqual([false, true, '/order/form', '/order/form.zux', 'fade']);
    expect(await go('_BACK_BUTTON:')).toEqual([false, true, '/home', '/home.zux', 'flip']);
    expect(calls.join(', ')).toBe(
      'set /home, open, set /order/form, set /order/lines, remove /order/lines, set /order/form, ' +
        'remove /order/form, set /home',
    );
    Object.assign(qiv.vq.internal, { zux: runtime, useNavHandlerViewHistory: false });
  });

  it('keeps what the latest pages hold for the way back, and nothing of those from long ago', async () => {
    await start('home.zux');
    const views = Array.from({ length: 99 }, () => {
      const view = currentFlow().pushViewHistory('/home', '/home.zux', '');
      view._nonOrwickClientStateMap = {};
      return view;
    });
    const [first, latest] = [views[0], views[90]].map((view) => view._nonOrwickClientStateMap);
    expect([first, latest]).toEqual([undefined, {}]);
  });

  it('shows the calling view again when nothing follows a return', async () => {
    const { Framework, level } = qiv.vq.log;
    const warn = vi.spyOn(console, 'warn');
    Framework.init(level.WARNING);
    await start('home.zux');
    await go('order');
    // The form's own case for "cancel" has a false guard, so the one for all activities counts.
    expect(await go('cancel')).toEqual([false, false, '/home', '/home.zux', 'slide']);
    expect(warn).not.toHaveBeenCalled();
    Framework.init(level.SEVERE);
    warn.mockRestore();
    expect(await go('stay')).toEqual([false, false, '/home', '/home.zux', 'slide']);
  });

  it('asks again for a guard that could not be read', async () => {
    await start('home.zux');
    await go('order');
    delete java.values['#{orders.isLocked}'];
    const failure = 'QIVc: evaluation of control flow guard condition failed: #{orders.isLocked}';
    await expect(go('cancel')).rejects.toThrow(failure);
    java.values['#{orders.isLocked}'] = true;
    expect(await go('cancel')).toEqual([false, false, '/order/form', '/order/form.zux', 'slide']);
  });

  it("calls a method with the activity's container and goes by its result", async () => {
    const hasStock = vi.fn(() => {
      expect(java.container).toBe('@check-stock');
      return false;
    });
    java.methods['#{shop.hasStock}'] = hasStock;
    await start('home.zux');
    expect(await go('check')).toEqual([true, false, '/sold-out', '/sold-out.zux', 'slide']);
    expect(hasStock).toHaveBeenCalledWith('tea', 0);
    expect(java.container).toBe('home.zux');
  });

  const flow = '/f/public_html/flows/order.xml';
  const editFlow = (text: string, other: string) => {
    files[flow] = files[flow].replace(text, other);
  };
  const change = (values: object) => Object.assign(java.values, values);
  it.each<[message: string, outcome: string, breakIt: () => void]>([
    ['db closed', 'order', () => Object.assign(java.methods, { '#{orders.open}': failWith('db closed') })],
    [
      'QIVc: required task flow input parameter [count] not provided.',
      'order',
      () => change({ '#{shop.count}': { '.null': true } }),
    ],
    ['no #{shop.count}', 'order', () => Reflect.deleteProperty(java.values, '#{shop.count}')],
    ['task flow DOM is null: flows/order.xml#order', 'order', () => editFlow(files[flow], '')],
    ['failed to find task flow definition: flows/order.xml#order', 'order', () => editFlow('</qivc', '<')],
    [
      'failed to find activity: flows/order.xml#order@form',
      'order',
      () => editFlow('id="form"', 'id="from"'),
    ],
    ['failed to find activity: @nowhere', 'lost', () => undefined],
    [NO_WAY_BACK, 'check', () => Object.assign(java.methods, { '#{shop.hasStock}': () => '__back' })],
    [
      'QIVc: Push of task flow failed for [flows/order.xml#order]refused',
      'order',
      () => {
        java.refused = 'setBeanDefinitions';
        vi.stubGlobal('alert', vi.fn());
      },
    ],
  ])('fails with "%s" and leaves the view on top', async (message, outcome, breakIt) => {
    await start('home.zux');
    breakIt();
    await expect(go(outcome)).rejects.toThrow(message);
    expect(currentView()).toBe('/home');
    expect(java.scopes).toHaveLength(1);
    expect(java.beans).toEqual(['prefs', 'cart']);
    expect(await go('sort')).toEqual([true, false, '/thanks', '/thanks.zux', 'slide']);
  });

  it('says once that the model refuses the beans of a flow, however often it is asked', async () => {
    await start('home.zux');
    const tell = vi.fn(() => {
      java.refused = 'setBeanDefinitions';
    });
    vi.stubGlobal('alert', tell);
    java.refused = 'setBeanDefinitions';
    await expect(go('order')).rejects.toThrow('refused');
    expect(tell).toHaveBeenCalledOnce();
  });

  it.each(['refused', 'not answered'])('keeps no result of a method that is %s', async (how) => {
    java.methods['#{shop.hasStock}'] = () => 8;
    java.values['#{shop.stock}'] = 5;
    addVariable('shop', { stock: 5 });
    await start('home.zux');
    const { vmchannel } = container.internal.device.integration;
    const { invoke } = vmchannel;
    vmchannel.invoke = (request, ...callbacks) => {
      if (request.method !== 'setValue') {
        invoke(request, ...callbacks);
        return;
      }
      expect(getLocalValue('#{shop.stock}')).toBe(8);
      if (how === 'refused') {
        java.refused = 'setValue';
        invoke(request, ...callbacks);
      } else {
        setTimeout(ViewHistory.giveUp);
      }
    };
    await expect(go('check')).rejects.toThrow();
    await vi.waitFor(() => expect(getLocalValue('#{shop.stock}')).toBe(5));
  });

  it('leaves a flow that has shown no view', async () => {
    editFlow('<default-activity>form', '<router id="idle"/><default-activity>idle');
    const { Framework, level } = qiv.vq.log;
    const log = vi.spyOn(Framework, 'logp');
    Framework.init(level.WARNING);
    await start('home.zux');
    expect(await go('order')).toEqual([false, false, null, null, 'slide']);
    expect(JSON.stringify(log.mock.calls)).toContain(
      'No case of the router flows/order.xml#order@idle is true',
    );
    Framework.init(level.SEVERE);
    log.mockRestore();
    expect(currentView()).toBe('/home');
    expect(java.scopes).toHaveLength(1);

    let refusals = 4;
    Object.defineProperty(java, 'refused', {
      get: () => refusals && 'popPageFlowScope',
      set: () => refusals--,
    });
    await expect(go('order')).rejects.toThrow('refused');
    expect([currentView(), java.scopes.length]).toEqual(['/home', 2]);
    await new Promise<void>((resolve, reject) => ViewHistory.settle(resolve, reject));
    expect([java.scopes.length, java.beans]).toEqual([1, ['prefs', 'cart']]);
  });

  it.each(['done', 'refused'])(
    'begins anew when the first flow leads nowhere from one it has called: %s',
    async (how) => {
      files['/f/public_html/flows/start.xml'] = `<qivc-mobile-config>
      <task-flow-definition id="start">
        <default-activity>order</default-activity>
        <task-flow-call id="order">
          <task-flow-reference><document>flows/order.xml</document><id>order</id></task-flow-reference>
          <input-parameter><name>count</name><value>#{shop.count}</value></input-parameter>
          <return-value><name>total</name><value>#{shop.total}</value></return-value>
        </task-flow-call>
      </task-flow-definition>
    </qivc-mobile-config>`;
      await start('flows/start.xml#start');
      const view = ViewHistory.peek();
      java.refused = how === 'refused' ? 'setValue' : '';
      const isShown = go('save').then(
        (result) => result,
        (error) => error.message,
      );
      const isNew = [true, false, '/order/form', '/order/form.zux', 'slide'];
      expect(await isShown).toEqual(how === 'refused' ? 'refused' : isNew);
      expect([currentView(), ViewHistory.peek() === view, java.scopes.length]).toEqual([
        '/order/form',
        false,
        3,
      ]);
      await expect(go('__back')).rejects.toThrow(NO_WAY_BACK);
    },
  );

  it('tells the author of a flow without a default activity, and of values that it does not know', async () => {
    editFlow('<default-activity>form</default-activity>', '<default-activty>form</default-activty>');
    editFlow('<name>count</name><required/>', '<name>number</name>');
    editFlow('<name>total</name>', '<name>sum</name>');
    const { Framework, level } = qiv.vq.log;
    const log = vi.spyOn(Framework, 'logp');
    Framework.init(level.WARNING);
    await start('home.zux');
    expect(await go('order')).toEqual([false, false, null, null, 'slide']);
    const told = JSON.stringify(log.mock.calls);
    expect(told.match(/(?<=order.xml#order )\w+ no [\w\\"-]+/g)).toEqual([
      'takes no \\"count\\"',
      'returns no \\"total\\"',
      'has no default-activity',
    ]);
    expect(told.match(/[^"]* no element of this name/g)).toEqual([
      '<default-activty>: There is no element of this name',
    ]);
    Framework.init(level.SEVERE);
    log.mockRestore();
  });

  it('tells the author of a second way for an outcome, and of a return without a caller', async () => {
    const second = '<from-outcome>cancel</from-outcome><if>#{!orders.isLocked}</if>';
    editFlow('</control-flow-rule>', `<control-flow-case>${second}</control-flow-case></control-flow-rule>`);
    const { Framework, level } = qiv.vq.log;
    const log = vi.spyOn(Framework, 'logp');
    Framework.init(level.WARNING);
    await start('flows/order.xml#order', { count: '1' });
    expect(await go('save')).toEqual([false, false, null, null, 'slide']);
    const warnings = log.mock.calls.filter(([at]) => at === level.WARNING);
    expect(warnings.map((call) => call[3])).toEqual([
      '<control-flow-case>: "form" has several ways for "cancel", and only one counts. Use a router.',
      'Nobody has called the task flow flows/order.xml#order: its return leads nowhere.',
    ]);
    Framework.init(level.SEVERE);
    log.mockRestore();
  });

  it('comes back to a router as long as methods change something on the way', async () => {
    const packOne = vi.fn(() => {
      const isPacked = packOne.mock.calls.length === 3;
      processDataChangeEvent({ variableChanges: { 'shop.isPacked': isPacked } });
    });
    java.values['#{shop.isPacked}'] = false;
    java.methods['#{shop.packOne}'] = packOne;
    await start('home.zux');
    expect(await go('pack')).toEqual([true, false, '/thanks', '/thanks.zux', 'slide']);
    expect(packOne).toHaveBeenCalledTimes(3);
  });

  it('lets a second navigation wait for the first', async () => {
    java.methods['#{shop.hasStock}'] = () => false;
    await start('home.zux');
    const both = await Promise.all([go('check'), go('order')]);
    expect(both.map(([, , viewId]) => viewId)).toEqual(['/sold-out', '/order/form']);
  });

  it('takes back a view whose page can not be shown', async () => {
    await start('home.zux');
    await go('order');
    await new Promise<void>(ViewHistory.takeBack);
    expect(await go('stay')).toEqual([false, false, '/home', '/home.zux', 'slide']);
  });
});

describe('without the Java side', () => {
  beforeEach(() => QivcContext.initialize(vi.fn(), fail));

  it('goes by the values of the web view, at once', async () => {
    addVariable('shop', { isLarge: true, count: 3 });
    await start('home.zux');
    expect(await go('sort')).toEqual([true, false, '/order/form', '/order/form.zux', 'slide']);
    expect(getLocalValue('#{pageFlowScope.count}')).toBe(3);
  });

  it('gives up on a circle of routers', async () => {
    await start('home.zux');
    await expect(go('again')).rejects.toThrow('QIVc: routers lead in a circle to @circle');
  });
});

function failWith(message: string): () => never {
  return () => {
    throw new Error(message);
  };
}
