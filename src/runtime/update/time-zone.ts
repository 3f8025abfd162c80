import { hasDraft } from '../drafts/field';
import { getPageRootNode } from '../tree/page-root';
import { VisitContext } from '../tree/visit-context';
import type { ZuxNode } from '../tree/zux-node';
import { VisitResult } from '../types';
import { updatePage } from './critical-section';
import { ZuxNodeUpdateArguments } from './update-arguments';
import { updateNodes } from './update-pass';

const findZone = () => new Intl.DateTimeFormat().resolvedOptions().timeZone;
let zone: string | undefined;
const callbacks = [() => updatePage(showTimesAnew)];

/** Calls back when the user has come back to the page in another time zone. */
export function whenZoneChanges(callback: () => void): void {
  callbacks.push(callback);
}

// The first use of `Intl` takes long, so the first page goes before.
document.addEventListener('showpagecomplete', () => {
  setTimeout(() => {
    zone = findZone();
  });
});

document.addEventListener('visibilitychange', () => {
  const present = findZone();
  if (!document.hidden && present !== zone) {
    zone = present;
    for (const callback of callbacks) {
      callback();
    }
  }
});

function showTimesAnew(): void {
  const request = new ZuxNodeUpdateArguments();
  getPageRootNode()?.visit(new VisitContext(), (_context, node) => {
    if (showsTime(node) && !hasDraft(node)) {
      request.setAffectedAttribute(node, 'value');
    }
    return VisitResult.ACCEPT;
  });
  updateNodes(request);
}

/** Of the charts, those with a time axis do. */
function showsTime({ tag, converterTag }: ZuxNode): boolean {
  const axis = tag.getAttribute('timeAxisType') ?? 'disabled';
  return converterTag?.name === 'convertDateTime' || tag.name === 'inputDate' || axis !== 'disabled';
}
