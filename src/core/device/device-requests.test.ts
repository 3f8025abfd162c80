import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import '..';
import '.';

type Answer = (value?: unknown) => void;
interface Request {
  method: string;
  params: unknown[];
  featureId?: string;
}

let answers: Request[];
const requests = qiv.vq.internal.api;
const { contacts, position } = {
  contacts: {
    UNKNOWN_ERROR: 0,
    create: (record: object) => ({
      save: (success: Answer) => success({ ...record, birthday: 'soon' }),
      remove: (_success: Answer, failure: Answer) => failure(),
    }),
    find: (_fields: string[], success: Answer) =>
      success([{ birthday: 0 }, { birthday: '86400000' }, { birthday: null }, { birthday: 'May' }]),
  },
  position: {
    getCurrentPosition: (_success: Answer, failure: Answer) => failure(),
    watchPosition: vi.fn(),
    clearWatch: vi.fn(),
  },
};

beforeEach(() => {
  answers = [];
  const plugins: Record<string, unknown> = {
    sendSMS: undefined,
    getDeviceProperties: { device: { model: 'x' } },
  };
  const exec = (success: Answer, _failure: Answer, _service: string, action: string, [request]: Request[]) =>
    action === 'invokeJavaMethod' ? answers.push(request) : success(plugins[action]);
  const camera = { getPicture: (_success: Answer, failure: Answer) => failure('cancelled') };
  vi.stubGlobal('phoneBridge', { exec, version: '7', contacts, camera, position });
});
afterEach(() => vi.unstubAllGlobals());

const SUCCESS = 'asyncContainerScriptFunctionResponseSuccess';
const FAILED = 'asyncContainerScriptFunctionResponseFailed';
const mismatch = 'QIVErrorBundle[ERR_MIMETYPES_NOTEQUAL_ATTACHMENTS](1,2)';

it.each([
  ['sendEmail', [{ attachments: 'a,b', mimeTypes: 'text/plain' }], FAILED, mismatch],
  ['sendSMS', [{ to: '1' }], SUCCESS, {}],
  ['getCurrentPosition', [], FAILED, 'unknown error'],
  ['createContact', [{ id: 1 }], SUCCESS, { id: 1, displayName: '', birthday: null }],
  [
    'findContacts',
    [['*'], {}],
    SUCCESS,
    [{ birthday: new Date(0) }, { birthday: new Date(86400000) }, { birthday: null }, { birthday: 'May' }],
  ],
  ['removeContact', [{ id: 1 }], FAILED, 0],
  ['getPicture', [{}], SUCCESS, ''],
  ['getDeviceProperties', [], SUCCESS, { device: { model: 'x', bridge: '7' } }],
] as const)('answers the Java side: %s', (name, args, method, payload) => {
  (requests[name] as (...args: unknown[]) => void)('feature', 'request', ...args);
  expect(answers).toMatchObject([{ method, params: ['request', payload], featureId: 'feature' }]);
});

it('answers for a service that cannot start', () => {
  vi.stubGlobal('phoneBridge', { exec: phoneBridge.exec });
  vi.spyOn(console, 'error').mockImplementation(() => {});
  requests.getPicture('feature', 'request', {});
  expect(answers).toMatchObject([{ method: FAILED, params: ['request', expect.any(String)] }]);
});

it('passes on what a position watch sees, until it fails', () => {
  position.watchPosition.mockImplementation((see: Answer) => {
    see('early');
    return 'watch-1';
  });
  requests.watchPosition('feature', 'request', 'callback', {});
  const [see, fail] = position.watchPosition.mock.calls[0] as Answer[];
  see('later');
  fail({ message: 'no signal' });
  expect(answers.map(({ method, params, featureId }) => [method, ...params, featureId])).toEqual([
    [SUCCESS, 'request', 'watch-1', 'feature'],
    ['invokeEmbeddedCallback', 'callback', 'early', undefined],
    ['invokeEmbeddedCallback', 'callback', 'later', undefined],
    [FAILED, 'request', 'no signal', 'feature'],
  ]);
  expect(position.clearWatch).toHaveBeenCalledExactlyOnceWith('watch-1');
});

it('calls the container, with callbacks or without', () => {
  const success = vi.fn();
  qiv.vq.api.gotoFeature('orders');
  qiv.vq.api.invokeContainerMethod('a', 'b', ['c'], success, vi.fn());
  qiv.vq.api.gotoSpringboard();
  expect(answers.map(({ method, params }) => [method, ...params])).toEqual([
    ['gotoFeature', 'orders'],
    ['invokeContainerMethod', 'a', 'b', ['c']],
    ['gotoSpringboard'],
  ]);
});

it('sends mail whose types do not fit when nobody would hear of it', () => {
  const exec = vi.spyOn(phoneBridge, 'exec');
  qiv.vq.api.sendEmail({ attachments: 'a,b', mimeTypes: 'text/plain' }, vi.fn());
  qiv.vq.api.sendEmail({ attachments: 'a,b' }, vi.fn(), vi.fn());
  expect(exec).toHaveBeenCalledTimes(2);
});
