import { make } from '../../platform/dom';
import type { ZuxNode } from '../tree/zux-node';

/** A plain block around the controls that are validated together. */
export function validationGroup(node: ZuxNode): HTMLElement {
  return make('div', null, ...node.renderSubNodes());
}
