import type { HyvSvgDisplayable } from './displayable';

const listening = new WeakMap<Element, HyvSvgDisplayable[]>();

/** Registers a peer that hears every key of the component, whatever has the focus in it. */
export function addKeyPeer(component: Element, peer: HyvSvgDisplayable): void {
  const peers = listening.get(component) ?? [];
  if (!peers.includes(peer)) {
    listening.set(component, [...peers, peer]);
  }
}

/** A component that draws anew keeps its element, so the peers of the drawing before drop out when a key comes. */
export function getKeyPeers(component: Element): readonly HyvSvgDisplayable[] {
  const peers = listening.get(component)?.filter((peer) => peer.getElem().isConnected) ?? [];
  listening.set(component, peers);
  return peers;
}
