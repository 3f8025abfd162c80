import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import '..';
import '.';

type Answer = (value?: unknown) => void;
interface Request {
  method: string;
  params: unknown[];
  featureId?: string;
}

const date = (time: number) => ({ '.type': 'java.util.Date', time });
const none = { '.null': true };

/** As web views have it: with its values in its class. */
class Coordinates {
  get latitude() {
    return 52.5;
  }
}
Object.defineProperty(Coordinates.prototype, 'latitude', { enumerable: true });

let answers: Request[];
const requests = qiv.vq.internal.api;
const { contacts, position } = {
  contacts: {
    UNKNOWN_ERROR: 0,
    create: (record: object) => ({
      save: (success: Answer) => success(record),
      remove: (_success: Answer, failure: Answer) => failure(),
    }),
    find: (_fields: string[], success: Answer) =>
      success([0, '86400000', new Date(5), null, 'May'].map((birthday) => ({ birthday }))),
  },
  position: {
    getCurrentPosition(success: Answer, failure: Answer) {
      failure();
      success({ coords: new Coordinates() });
    },
    watchPosition: vi.fn(),
    clearWatch: vi.fn(),
  },
};

beforeEach(() => {
  answers = [];
  const plugins: Record<string, unknown> = {
    sendEmail: undefined,
    sendSMS: undefined,
    getDeviceProperties: { device: { model: 'x' } },
  };
  const exec = (success: Answer, _failure: Answer, _service: string, action: string, [request]: Request[]) =>
    action === 'invokeJavaMethod' ? answers.push(request) : success(plugins[action]);
  const camera = {
    getPicture(success: Answer, failure: Answer, { source }: { source?: string }) {
      if (source) {
        success('picture');
      }
      failure('cancelled');
    },
  };
  vi.stubGlobal('phoneBridge', { exec, version: '7', contacts, camera, position });
});
afterEach(() => vi.unstubAllGlobals());

const SUCCESS = 'asyncContainerScriptFunctionResponseSuccess';
const FAILED = 'asyncContainerScriptFunctionResponseFailed';
const mismatch = 'QIVErrorBundle[ERR_MIMETYPES_NOTEQUAL_ATTACHMENTS](1,2)';

it.each([
  ['sendEmail', [{ attachments: 'a,b', mimeTypes: 'text/plain' }], FAILED, mismatch],
  ['sendEmail', [{ attachments: none, mimeTypes: none }], SUCCESS, {}],
  ['sendSMS', [{ to: '1' }], SUCCESS, {}],
  ['getCurrentPosition', [], FAILED, 'unknown error'],
  ['createContact', [{ birthday: 'soon' }], SUCCESS, { displayName: '', birthday: null }],
  [
    'createContact',
    [{ displayName: none, birthday: date(9) }],
    SUCCESS,
    { displayName: '', birthday: date(9) },
  ],
  [
    'findContacts',
    [['*'], {}],
    SUCCESS,
    [date(0), date(86400000), date(5), null, 'May'].map((birthday) => ({ birthday })),
  ],
  ['removeContact', [{ id: 1 }], FAILED, 0],
  ['getPicture', [{}], SUCCESS, ''],
  ['getPicture', [{ source: 'camera' }], SUCCESS, 'picture'],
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
  see({ coords: new Coordinates() });
  fail({ message: 'no signal' });
  see('too late');
  fail({ message: 'no signal' });
  expect(answers.map(({ method, params, featureId }) => [method, ...params, featureId])).toEqual([
    [SUCCESS, 'request', 'watch-1', 'feature'],
    ['invokeEmbeddedCallback', 'callback', 'early', undefined],
    ['invokeEmbeddedCallback', 'callback', 'later', undefined],
    ['invokeEmbeddedCallback', 'callback', { coords: { latitude: 52.5 } }, undefined],
    [FAILED, 'request', 'no signal', 'feature'],
  ]);
  expect(position.clearWatch).toHaveBeenCalledExactlyOnceWith('watch-1');
});

it('calls the container, with callbacks or without', () => {
  const success = vi.fn<() => void>();
  qiv.vq.api.gotoFeature('orders');
  qiv.vq.api.invokeContainerMethod('a', 'b', ['c'], success, success);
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
