import { newEvent } from '../events/factory';
import { getKeyPeers } from '../key-peers';

const listeners = { bubble: createListener(false), capture: createListener(true) };

/** The two listeners that serve the components of all drawings. */
export function getListener(capture: boolean) {
  return capture ? listeners.capture : listeners.bubble;
}

/** Every object that listens for keys gets an event of its own, whatever has the focus in the component. */
function createListener(capture: boolean) {
  return function hearKey(this: Element, native: Event): void {
    const peers = [...getKeyPeers(this, native.type, capture)];
    for (const peer of peers.filter((one) => one.getElem().isConnected)) {
      const object = peer.getObj();
      object?.FireListener(newEvent(native, object.getContext()), capture);
    }
  };
}
