import { applyRequiredMarker, type ZuxNode } from '../../runtime';
import { createField, labelIdOf } from '../common';

export function createPanelLabelAndMessage(node: ZuxNode): HTMLElement {
  const field = createField(node);
  field.fieldRoot.setAttribute('aria-labelledby', labelIdOf(node));
  field.fieldValue.append(...node.renderSubNodes());
  applyRequiredMarker(node, field);
  return field.fieldRoot;
}
