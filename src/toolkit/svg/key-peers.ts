import type { HyvSvgDisplayable } from './displayable';

const listening = new WeakMap<Element, Record<string, Set<HyvSvgDisplayable>>>();

/** The peers that hear such an event of a component, whatever has the focus in it. Who stops listening leaves them. */
export function getKeyPeers(component: Element, type: string, capture: boolean): Set<HyvSvgDisplayable> {
  const byEvent = listening.get(component) ?? {};
  listening.set(component, byEvent);
  byEvent[`${type} ${capture}`] ??= new Set();
  return byEvent[`${type} ${capture}`];
}
