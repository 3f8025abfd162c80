import type { HyvSvgDisplayable } from './displayable';
import { newEvent } from './events/factory';
import { getListener } from './html/keyboard-listeners';
import { getKeyPeers } from './key-peers';

/** Hands native events to a peer's display object: one listener for each phase serves all types. */
export class NativeListeners {
  private readonly peer: HyvSvgDisplayable;
  private readonly bubble = this.fire(false);
  private readonly capture = this.fire(true);
  private types: { type: string; capture: boolean }[] = [];

  constructor(peer: HyvSvgDisplayable) {
    this.peer = peer;
  }

  private fire(capture: boolean): EventListener {
    return (native) => {
      const object = this.peer.getObj();
      object?.FireListener(newEvent(native, object.getContext()), capture);
    };
  }

  add(type: string, capture: boolean): void {
    if (isKey(type)) {
      const component = getComponentElement(this.peer);
      if (component) {
        getKeyPeers(component, type, capture).add(this.peer);
        component.addEventListener(type, getListener(capture), capture);
      }
      return;
    }
    this.remove(type, capture);
    this.types.push({ type, capture });
    this.toggle('AddElemListener', type, capture);
  }

  remove(type: string, capture: boolean): void {
    const component = isKey(type) && getComponentElement(this.peer);
    if (component) {
      getKeyPeers(component, type, capture).delete(this.peer);
    }
    this.types = this.types.filter((entry) => entry.type !== type || entry.capture !== capture);
    this.toggle('RemoveElemListener', type, capture);
  }

  detach(): void {
    for (const { type, capture } of this.types) {
      this.toggle('RemoveElemListener', type, capture);
    }
  }

  attach(): void {
    for (const { type, capture } of this.types) {
      this.toggle('AddElemListener', type, capture);
    }
  }

  /** A touch that the system takes away ends too. */
  private toggle(operation: 'AddElemListener' | 'RemoveElemListener', type: string, capture: boolean): void {
    for (const native of type === 'touchend' ? ['touchend', 'touchcancel'] : [type]) {
      this.peer[operation](native, capture ? this.capture : this.bubble, capture);
    }
  }
}

function isKey(type: string): boolean {
  return type === 'keydown' || type === 'keyup';
}

/** The page's element around the component's drawing, which only a peer with a display object knows. */
export function getComponentElement(peer: HyvSvgDisplayable): Element | null {
  return peer.getObj() ? peer.getContext().getRoot().parentElement : null;
}
