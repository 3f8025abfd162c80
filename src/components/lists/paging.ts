import { getFetchSize, getMaxRows, lacksRows, loadRows, requestUpdate, type ZuxNode } from '../../runtime';
import { readClientState } from './view-state';

/** Settles how many rows are shown: what the model says, else as many as when the user left the page. */
export function initPaging(node: ZuxNode): void {
  const isBound = node.getTag().isAttributeElBound('maxRows');
  const maxRows = (isBound ? null : readClientState(node).maxRows) ?? getMaxRows(node);
  node.setAttributeResolvedValue('fetchSize', getFetchSize(node));
  node.setAttributeResolvedValue('maxRows', maxRows);
}

/** Shows more rows, after fetching those that aren't there yet. */
export function _handleMoreRowsAction(node: ZuxNode): void {
  const maxRows = getMaxRows(node);
  const end = maxRows + getFetchSize(node);
  if (maxRows === Number.POSITIVE_INFINITY) {
    return;
  }
  node.setAttributeResolvedValue('maxRows', end);
  if (lacksRows(node, end)) {
    loadRows(node, {
      end,
      attribute: 'maxRows',
      method: '_handleMoreRowsAction',
      onFailure: () => node.setAttributeResolvedValue('maxRows', maxRows),
    });
  } else {
    requestUpdate(node, 'maxRows');
  }
}
