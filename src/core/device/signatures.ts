/**
 * What scripts and the native side may hand to the published operations of the device integration, and get from them.
 * Nothing here is imported from the code behind them.
 */

type Callback = (answer: unknown) => void;

export interface DeviceServices {
  sendEmail: (options?: Record<string, unknown> | null, success?: Callback, failure?: Callback) => void;
  sendSMS: (options?: object | null, success?: Callback, failure?: Callback) => void;
  getDeviceProperties: (success: Callback, failure: Callback) => void;
}

/** The native side calls these for Java. Both ids are its own, and come back with the answer. */
type Request<Details extends unknown[] = []> = (
  featureId: string,
  requestId: string,
  ...details: Details
) => void;
type Options = Record<string, unknown>;

export interface DeviceRequests {
  sendEmail: Request<[options: Options]>;
  sendSMS: Request<[options: Options]>;
  getCurrentPosition: Request;
  watchPosition: Request<[callbackId: string, options?: Options]>;
  clearWatch: (watchId: string) => void;
  createContact: Request<[contact: Options]>;
  findContacts: Request<[fields: string[], options: Options]>;
  removeContact: Request<[contact: Options]>;
  getPicture: Request<[options: Options]>;
  getDeviceProperties: Request;
}

type Answer = (request: unknown, answer: unknown) => unknown;
type OneOrMore<T> = T | T[];

/** What the native side finds below `container`. */
export interface Integration {
  vmchannel: { invoke: (request: never, successes: Answer[], failures: Answer[]) => void };
  Security: {
    featureLogin: (user: string, password: string, tenant: string) => void;
    getLoginViewInitData: (success: Answer, failure: Answer) => void;
  };
  Features: {
    registerActivationHandler: (handler: (...args: unknown[]) => unknown, failure: Answer) => void;
  };
  getZuxIncludeList: (success: Callback, failure: Callback) => void;
  getQivvqBridge: () => unknown;
  bridgeSuccessCallback: (requestId: string) => Callback;
  bridgeFailureCallback: (requestId: string) => Callback;
}

export type BridgeRequestType = new (
  request: unknown,
  successes: OneOrMore<Answer>,
  failures: OneOrMore<Answer>,
) => {
  timestamp: string;
  requestId: string;
  scb: Answer[];
  fcb: Answer[];
  setPlugin: (service: string) => void;
  setMethod: (action: string) => void;
  execute: () => void;
  success: Callback;
  failure: Callback;
  fail: Callback;
};
