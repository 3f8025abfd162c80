import { TYPE_PROPERTY } from '../util/markers';

/** The `.type` of a row. */
export const TREE_NODE_TYPE = 'vantrel.qivvq.bindings.dbf.TreeNode';

/** Whether the object is of a kind that has a resolver of its own, and no plain record of the model. */
export function isRuntimeObject(value: object): boolean {
  switch ((value as { [TYPE_PROPERTY]?: string })[TYPE_PROPERTY]) {
    case 'Attribute':
    case 'AttributeBinding':
    case 'TreeBindings':
    case TREE_NODE_TYPE:
      return true;
    default:
      return false;
  }
}
