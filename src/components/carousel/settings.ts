import { getClientState, type ZuxNode } from '../../runtime';
import { readState } from '../common';

/** What the tag says about the carousel. */
export interface Settings {
  isVertical: boolean;
  isOneByOne: boolean;
  controlArea: 'full' | 'small' | 'compact' | 'none';
  halign: 'center' | 'start' | 'end';
  valign: 'middle' | 'top' | 'bottom';
  /** How far a neighbour stands from the item before it, in sizes of that item. */
  shift: number;
  /** The size of a neighbour, in sizes of the item before it. */
  scale: number;
  popsOut: boolean;
  isDisabled: boolean;
  /** Null when the first row is to be current. */
  currentKey: string | null;
}

export interface ClientState {
  currentItemKey?: string | number | null;
}

export function readSettings(node: ZuxNode): Settings {
  const choose = <Choice extends string>(name: string, ...choices: Choice[]) =>
    choices.find((choice) => String(node.getAttribute(name)) === choice) ?? choices[0];
  const read = (name: string, fallback: number) => {
    const number = Number.parseFloat(String(node.getAttribute(name)));
    return Number.isFinite(number) ? number : fallback;
  };
  // The tag's key wins over the item that the user has left.
  const key =
    node.getAttribute('currentItemKey') ??
    readState<ClientState>(getClientState, node.getId()).currentItemKey ??
    null;
  return {
    isVertical: choose('orientation', 'horizontal', 'vertical') === 'vertical',
    isOneByOne: choose('displayItems', 'circular', 'oneByOne') === 'oneByOne',
    controlArea: choose('controlArea', 'full', 'small', 'compact', 'none'),
    halign: choose('halign', 'center', 'start', 'end'),
    valign: choose('valign', 'middle', 'top', 'bottom'),
    shift: read('auxiliaryOffset', 0.45),
    scale: read('auxiliaryScale', 0.8),
    popsOut: choose('auxiliaryPopOut', 'off', 'hover') === 'hover',
    isDisabled: choose('disabled', 'false', 'true') === 'true',
    currentKey: key === null ? null : String(key),
  };
}
