import { type CollectionChangeDetails, perf } from '../../core';
import { level, logInfoResource } from '../../core/base';
import { agent } from '../display/agent';
import { getNodesDependentOn, getTermsWithin } from '../tree/data-change-index';
import { getPageRootNode } from '../tree/page-root';
import { ZuxCollectionChange } from './changes';
import { updatePage } from './critical-section';
import { ZuxNodeUpdateArguments } from './update-arguments';
import { updateNodes } from './update-pass';

const LABEL = 'zux._handleBatchDataChangeListener';
const HEIGHT = 'deviceScope.hardware.screen.availableHeight';
/** These web views don't always draw what has changed. */
const mustInvalidate = agent.type === 'Android' && /Android 4\.0(\.\d+)?;/.test(navigator.userAgent);

type Details = CollectionChangeDetails | null | undefined;

/** What the page doesn't show yet. */
let pending: { terms: Set<string>; details: CollectionChangeDetails } | null = null;

/** Brings the page up to date with changed model values, as soon as nothing else is under way. */
export function handleBatchDataChangeListener(terms: string[] | null, details?: Details): void {
  if (terms && getPageRootNode()) {
    keep(terms, details);
    updatePage(applyChanges);
  }
}

/** For whoever is inside the critical section, and needs the page as the model is now. */
export function applyChanges(): void {
  if (!pending) {
    return;
  }
  const { terms, details } = pending;
  pending = null;
  perf.start(LABEL);
  try {
    const request = findAffected([...terms], details);
    if (request.getAffectedNodes().length > 0) {
      updateNodes(request);
      completePageBuild();
      if (mustInvalidate) {
        (window as { QivvqCallback?: { invalidateUi?(): void } }).QivvqCallback?.invalidateUi?.();
      }
    }
  } catch (error) {
    logInfoResource('ZUXInfoBundle', level.SEVERE, LABEL, 'MSG_BATCH_DATA_CHANGE_FAILED', error);
  } finally {
    perf.stop(LABEL);
  }
}

function findAffected(terms: string[], details: Details): ZuxNodeUpdateArguments {
  const request = new ZuxNodeUpdateArguments();
  for (const term of terms) {
    if (term === HEIGHT) {
      qiv.vq.internal.zux._handleDeviceDimensionChanges?.();
    }
    const change = details?.[term];
    const collectionChange = change && new ZuxCollectionChange(change);
    for (const read of getTermsWithin(term)) {
      for (const node of getNodesDependentOn(read)) {
        for (const name of node.getAttributesDependentOn(read)) {
          request.setAffectedAttribute(node, name);
          if (collectionChange) {
            request.setCollectionChanges(node.getId(), name, collectionChange);
          }
        }
      }
    }
  }
  return request;
}

/** A page that waited for its values can be drawn now. */
export function completePageBuild(): void {
  const { zux: runtime } = qiv.vq.internal;
  const build = runtime._pageBuildDeferred;
  const root = getPageRootNode();
  if (build && root) {
    runtime._pageBuildDeferred = null;
    build.resolve(root);
  }
}

/** Merges the changes, each term once; rows that change twice count as changed altogether. */
function keep(terms: string[], details: Details): void {
  pending ??= { terms: new Set(), details: Object.create(null) as CollectionChangeDetails };
  for (const term of terms) {
    pending.terms.add(term);
    const change = details?.[term];
    if (change) {
      pending.details[term] = term in pending.details ? { itemized: false } : change;
    }
  }
}
