/*
 * Connects a peer's element with the listeners of its display object. Most types are listened for
 * on the peer itself and remembered, so that detach and attach can take them off and put them
 * back. Keys go another way: the peer joins a set kept for the component's element, where one
 * shared listener serves all its peers.
 */
import type { HyvSvgDisplayable } from './displayable';
import { newEvent } from './events/factory';
import { getListener } from './html/keyboard-listeners';
import { getKeyPeers } from './key-peers';

/** Hands native events to a peer's display object: one listener for each phase serves all types. */
export class NativeListeners {
  private readonly __peer: HyvSvgDisplayable;
  /**
   * Made before the constructor sets the peer, which works because the peer is read only when an
   * event arrives.
   */
  private readonly __bubble = this.__fire(false);
  private readonly __capture = this.__fire(true);
  private __types: { type: string; capture: boolean }[] = [];

  constructor(peer: HyvSvgDisplayable) {
    this.__peer = peer;
  }

  private __fire(capture: boolean): EventListener {
    return (native) => {
      const object = this.__peer.getObj();
      object?.FireListener(newEvent(native, object.getContext()), capture);
    };
  }

  add(type: string, capture: boolean): void {
    if (isKey(type)) {
      const component = getComponentElement(this.__peer);
      if (component) {
        getKeyPeers(component, type, capture).add(this.__peer);
        // Adding the same shared function again has no effect, so each peer may do this.
        component.addEventListener(type, getListener(capture), capture);
      }
      return;
    }
    // Drops an equal entry first, so that a type added twice is listed only once.
    this.remove(type, capture);
    this.__types.push({ type, capture });
    this.__toggle('AddElemListener', type, capture);
  }

  remove(type: string, capture: boolean): void {
    const component = isKey(type) && getComponentElement(this.__peer);
    if (component) {
      getKeyPeers(component, type, capture).delete(this.__peer);
    }
    this.__types = this.__types.filter((entry) => entry.type !== type || entry.capture !== capture);
    this.__toggle('RemoveElemListener', type, capture);
  }

  /**
   * Leaves the list as it is, since attach needs it to restore the listeners.
   */
  detach(): void {
    for (const { type, capture } of this.__types) {
      this.__toggle('RemoveElemListener', type, capture);
    }
  }

  attach(): void {
    for (const { type, capture } of this.__types) {
      this.__toggle('AddElemListener', type, capture);
    }
  }

  /** A touch that the system takes away ends too. */
  private __toggle(
    operation: 'AddElemListener' | 'RemoveElemListener',
    type: string,
    capture: boolean,
  ): void {
    // Adding and removing must pass the same function and phase, or the browser wouldn't find the
    // listener to remove; hence the two kept in fields.
    for (const native of type === 'touchend' ? ['touchend', 'touchcancel'] : [type]) {
      this.__peer[operation](native, capture ? this.__capture : this.__bubble, capture);
    }
  }
}

function isKey(type: string): boolean {
  return type === 'keydown' || type === 'keyup';
}

/** The page's element around the component's drawing, which only a peer with a display object knows. */
export function getComponentElement(peer: HyvSvgDisplayable): Element | null {
  return peer.getObj() ? peer.getContext().__getRoot().parentElement : null;
}
