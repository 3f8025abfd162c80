import { hideLoadingIndicator, showLoadingIndicator, type ZuxNode } from '../../runtime';
import { lacksRows, loadRows, requestUpdate } from './load-rows';
import { readClientState } from './view-state';

const UNBOUNDED = Number.POSITIVE_INFINITY;
const DEFAULT_FETCH_SIZE = 25;

/** The integer that a text begins with. After an update a bound number may be a text again. */
function readInteger(value: unknown): number {
  return value === UNBOUNDED ? UNBOUNDED : Number.parseInt(String(value), 10);
}

export function getFetchSize(node: ZuxNode): number {
  const size = readInteger(node.getAttribute('fetchSize'));
  return size >= 0 ? size || DEFAULT_FETCH_SIZE : UNBOUNDED;
}

/** How many rows are shown at most. */
export function getMaxRows(node: ZuxNode): number {
  const rows = readInteger(node.getAttribute('maxRows'));
  return Number.isNaN(rows) ? getFetchSize(node) : rows;
}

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
  if (maxRows === UNBOUNDED) {
    return;
  }
  node.setAttributeResolvedValue('maxRows', end);
  if (lacksRows(node, end)) {
    loadRows(node, {
      start: maxRows,
      end,
      attribute: 'maxRows',
      method: '_handleMoreRowsAction',
      onFailure: () => node.setAttributeResolvedValue('maxRows', maxRows),
    });
    return;
  }
  showLoadingIndicator();
  try {
    requestUpdate(node, 'maxRows');
  } finally {
    hideLoadingIndicator();
  }
}
