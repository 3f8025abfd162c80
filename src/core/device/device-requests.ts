import { stringify } from '../../core';
import { Framework, level } from '../base';
import { type Asker, answerFailure, answerSuccess, sendPosition, serve } from './answer-java';
import { convertBirthday, convertBirthdays, withDisplayName } from './contact-records';
import { copyPosition, fromJava } from './java-values';

type Payload = (answer: unknown) => unknown;
type Callback = (answer: unknown) => void;
type Request<A extends unknown[]> = (featureId: string, requestId: string, ...args: A) => void;

const orEmpty: Payload = (answer) => answer ?? {};
const messageOf: Payload = (error) => (error as Error | undefined)?.message ?? 'unknown error';
const codeOf: Payload = (error) =>
  (error as { code?: number } | undefined)?.code ?? window.phoneBridge.contacts.UNKNOWN_ERROR;

/** Makes an operation that the native side calls for the Java side, which gets the service's answer. */
function request<A extends unknown[]>(
  method: string,
  start: (success: Callback, failure: Callback, ...args: A) => void,
  toSuccess: Payload = orEmpty,
  toFailure: Payload = orEmpty,
): Request<A> {
  return (featureId, requestId, ...args) => {
    const asker = { featureId, requestId };
    if (Framework.isLoggable(level.FINE)) {
      Framework.logp(level.FINE, 'device.integration', `BRIDGE_DEBUG ${method}`, stringify(args));
    }
    serve(asker, method, () => {
      const succeed = (answer: unknown) => answerSuccess(asker, () => toSuccess(answer));
      start(succeed, (error) => answerFailure(asker, toFailure(error)), ...(args.map(fromJava) as A));
    });
  };
}

const { api } = qiv.vq;
const bridge = () => window.phoneBridge;

/** Each is called with a feature id and a request id first. */
export const deviceRequests = {
  sendEmail: request('sendEmail', (success, failure, options: object) =>
    api.sendEmail(options as never, success, failure),
  ),
  sendSMS: request('sendSMS', (success, failure, options: object) => api.sendSMS(options, success, failure)),
  getCurrentPosition: request(
    'getCurrentPosition',
    (success, failure) => bridge().position.getCurrentPosition(success, failure),
    (position) => copyPosition(orEmpty(position)),
    messageOf,
  ),
  createContact: request(
    'createContact',
    (success, failure, contact: object) =>
      bridge().contacts.create(withDisplayName(contact)).save(success, failure),
    (contact) => convertBirthday(orEmpty(contact)),
    codeOf,
  ),
  findContacts: request(
    'findContacts',
    (success, failure, fields: string[], options: object) =>
      bridge().contacts.find(fields, success, failure, options),
    (contacts) => convertBirthdays(orEmpty(contacts)),
    codeOf,
  ),
  removeContact: request(
    'removeContact',
    (success, failure, contact: object) => bridge().contacts.create(contact).remove(success, failure),
    orEmpty,
    codeOf,
  ),
  /** A picture that isn't taken is no failure: the Java side gets an empty text. */
  getPicture: request('getPicture', (success, _failure, options: object) =>
    bridge().camera.getPicture(success, () => success(''), options),
  ),
  getDeviceProperties: request(
    'getDeviceProperties',
    (success, failure) => api.getDeviceProperties(success, failure),
    (answer) => {
      const properties = orEmpty(answer) as { device?: { bridge?: string } };
      if (properties.device) {
        properties.device.bridge = bridge().version;
      }
      return properties;
    },
  ),
  watchPosition,
  clearWatch: stopWatch,
};

/** The Java side knows the watch by its id's text, whatever kind of id the service gives. */
function stopWatch(watchId: string): void {
  bridge().position.clearWatch(watchId as never);
}

/**
 * The Java side gets the watch's id with the first position, and every position through its callback. An error ends the
 * watch.
 */
function watchPosition(featureId: string, requestId: string, callbackId: string, options?: object): void {
  const asker: Asker = { featureId, requestId };
  let watchId: number | undefined;
  let isOver = false;
  // What comes before the watch has told its id.
  const early: (() => void)[] = [];
  const whenKnown = (step: () => void) => (watchId === undefined ? early.push(step) : step());
  const report = (position: unknown) => {
    if (!isOver) {
      answerSuccess(asker, () => String(watchId));
      sendPosition(callbackId, position);
    }
  };
  const fail = (error: unknown) => {
    if (!isOver) {
      isOver = true;
      stopWatch(String(watchId));
      // Java waits for this beside the first answer.
      answerFailure({ featureId, requestId }, messageOf(error));
    }
  };
  serve(asker, 'watchPosition', () => {
    watchId = bridge().position.watchPosition(
      (position) => whenKnown(() => report(position)),
      (error) => whenKnown(() => fail(error)),
      fromJava(options) as object,
    );
    for (const step of early) {
      step();
    }
  });
}
