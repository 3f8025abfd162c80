import { askInPassing, getTerms, notifyDataChangeListeners } from '../../core';
import { replyTo, type Work } from '../../platform/dom';
import { visitOnPage } from '../tree/page-root';
import { listBound } from '../tree/present-attributes';
import { findOnPage } from '../tree/successor';
import type { ZuxNode } from '../tree/zux-node';
import { cursorOf } from './walk-rows';

/** A component with rows, and these as the page showed them. */
interface ShownRows {
  holder: ZuxNode;
  rows: unknown;
}

/** Those that the node stands among, from the outermost in. */
export function listRowsAround({ key, parent }: ZuxNode): ShownRows[] {
  const around = parent ? listRowsAround(parent) : [];
  return parent && key !== null
    ? [...around, { holder: parent, rows: parent.getAttribute('value') }]
    : around;
}

/** Has the page know which of these are still there, also where the model hasn't told of them since. */
export function* askForRows(around: readonly ShownRows[]): Work<void> {
  for (const { holder, rows } of around) {
    const present = findOnPage(holder);
    if (!present || !visitOnPage(present, () => {})) {
      return;
    }
    if (present.getAttribute('value') === rows) {
      const cursor = cursorOf(present);
      const lists = cursor ? [] : listBound(present, ['value']).map(({ expression }) => expression);
      yield* replyTo((answer) => (cursor ? cursor.getKeys(answer, answer) : askInPassing(lists, answer)));
      notifyDataChangeListeners(lists.flatMap(getTerms));
    }
  }
}
