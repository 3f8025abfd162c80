import type { HyvSvgDisplayable } from './displayable';

const listening = new WeakMap<Element, Map<string, Set<HyvSvgDisplayable>>>();

/** The peers that hear such an event of a component, whatever has the focus in it. Who stops listening leaves them. */
export function getKeyPeers(component: Element, type: string, capture: boolean): Set<HyvSvgDisplayable> {
  const byEvent = listening.get(component) ?? new Map<string, Set<HyvSvgDisplayable>>();
  const event = `${type} ${capture}`;
  const peers = byEvent.get(event) ?? new Set();
  listening.set(component, byEvent.set(event, peers));
  return peers;
}
