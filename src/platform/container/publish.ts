import { contacts } from './contacts';
import { model } from './model';
import { callService } from './services';

type Answer = (answer: unknown) => void;

const bridge = {
  /** The native host writes its own; any number but 0 lets the page call. */
  sessionKey: 1,
  version: '1.0',
  /** How long an answer takes, in milliseconds: a feature feels on a phone as it does with some delay here. */
  delay: 0,
  model,
  position: navigator.geolocation,
  contacts,
  camera: {
    getPicture(_success: Answer, failure: Answer, _options?: unknown): void {
      setTimeout(failure, 0, 'no camera');
    },
  },

  /** Calls a native plugin. Every call is answered, and always later. After that the page hears of what has changed. */
  exec(success: Answer, failure: Answer, service: string, action: string, args: unknown[]): void {
    setTimeout(async () => {
      await callService(service, action, args).then(success, failure);
      setTimeout(model.change);
    }, bridge.delay);
  },
};

declare global {
  var phoneBridge: Bridge;
}
type Bridge = typeof bridge;

window.phoneBridge = bridge;
