import { type CollectionChange, type CollectionChangeDetails, perf } from '../../core';
import { level, logInfoResource } from '../../core/base';
import { agent } from '../display/agent';
import { followPage, forgetReplaced } from '../drafts/records';
import { findTermsAround, getNodesDependentOn, getTermsWithin } from '../tree/data-change-index';
import { getPageRootNode } from '../tree/page-root';
import type { ZuxNode } from '../tree/zux-node';
import { ZuxCollectionChange } from './changes';
import { updatePage } from './critical-section';
import { ZuxNodeUpdateArguments } from './update-arguments';
import { updateNodes } from './update-pass';

const LABEL = 'zux._handleBatchDataChangeListener';
const HEIGHT = 'deviceScope.hardware.screen.availableHeight';
/** These web views don't always draw what has changed. */
const mustInvalidate = agent.type === 'Android' && /Android 4\.0(\.\d+)?;/.test(navigator.userAgent);

type Details = CollectionChangeDetails | null | undefined;

interface Pending {
  terms: Set<string>;
  /** Those that the model has changed; the others have been asked for, or are the page's own. */
  pushed: Set<string>;
  details: CollectionChangeDetails;
}

/** What the page doesn't show yet. */
let pending: Pending | null = null;
/** Whether the page is being left: by now the model speaks for what comes next. */
let isLeaving = false;

/** Brings the page up to date with changed model values, as soon as nothing else is under way. */
export function handleBatchDataChangeListener(terms: string[] | null, details?: Details): void {
  if (terms && getPageRootNode()) {
    forgetReplaced(terms);
    keep(terms, details);
    if (!isLeaving) {
      updatePage(applyChanges);
    }
  }
}

/** For whoever is inside the critical section, and needs the page as the model is now: then also one that is being left. */
export function applyChanges(isNeeded = false): void {
  if (!pending || (isLeaving && !isNeeded)) {
    return;
  }
  const changes = pending;
  pending = null;
  perf.start(LABEL);
  try {
    showChanges(findAffected(changes));
    followPage();
  } catch (error) {
    logInfoResource('ZUXInfoBundle', level.SEVERE, LABEL, 'MSG_BATCH_DATA_CHANGE_FAILED', error);
  } finally {
    perf.stop(LABEL);
  }
}

function showChanges(request: ZuxNodeUpdateArguments): void {
  if (request.getAffectedNodes().length > 0) {
    updateNodes(request);
    completePageBuild();
    if (mustInvalidate) {
      window.QivvqCallback?.invalidateUi?.();
    }
  }
}

export function stopFollowing(): void {
  isLeaving = true;
}

/** For news that the next page needs. This one may have lost what it shows; it follows with the next change, or if it stays. */
export function tellNextPage(tell: () => void): void {
  const wasLeaving = isLeaving;
  isLeaving = true;
  tell();
  isLeaving = wasLeaving;
}

/** A page that stays after all shows what it has missed. A new one has read everything anew. */
export function followAgain(isNewPage: boolean): void {
  if (isLeaving || !isNewPage) {
    isLeaving = false;
    const hasTurned = pending?.terms.has(HEIGHT);
    if (isNewPage) {
      pending = null;
      keep(hasTurned ? [HEIGHT] : [], null);
    }
    updatePage(applyChanges);
  }
}

/** Whether the page has yet to show a new state of what holds the value. */
export function isOutdated(expression: string): boolean {
  const path = expression.slice(2);
  return [...(pending?.terms ?? [])].some((term) => path.startsWith(term) && /[.[]/.test(path[term.length]));
}

function findAffected({ terms, pushed, details }: Pending): ZuxNodeUpdateArguments {
  const request = new ZuxNodeUpdateArguments();
  const found = new Set<string>();
  for (const term of terms) {
    if (term === HEIGHT) {
      qiv.vq.internal.zux._handleDeviceDimensionChanges?.();
    }
    const change = details[term] && new ZuxCollectionChange(details[term]);
    for (const read of getTermsWithin(term)) {
      found.add(read);
      for (const [node, name] of findReaders(read)) {
        request.setAffectedAttribute(node, name);
        if (change) {
          request.setCollectionChanges(node.getId(), name, change);
        }
      }
    }
  }
  for (const [read, changes] of findTermsAround([...pushed])) {
    for (const [node, name] of found.has(read) ? [] : findReaders(read)) {
      if (!request.getAffectedAttributes(node.getId())?.has(name)) {
        request.setAffectedAttribute(node, name);
        const rows = node.tag.isCollection(name) && findChangedRows(node, read, changes);
        if (rows) {
          request.setCollectionChanges(node.getId(), name, new ZuxCollectionChange(rows));
        }
      }
    }
  }
  return request;
}

function findReaders(term: string): [ZuxNode, string][] {
  return getNodesDependentOn(term).flatMap((node) =>
    node.getAttributesDependentOn(term).map((name): [ZuxNode, string] => [node, name]),
  );
}

/** For a plain list of which only members have changed; nothing when it doesn't show one of these rows yet. */
function findChangedRows(node: ZuxNode, list: string, changes: readonly string[]): CollectionChange | null {
  const updated = [...new Set(changes.map((term) => term.slice(list.length + 1).split(/[.[]/, 1)[0]))];
  return updated.length > 0 && updated.every((key) => node.childNodes.hasRow(key))
    ? { itemized: true, created: [], updated, deleted: [], dirtied: [] }
    : null;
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

/** Merges the changes, each term once; rows that change twice count as changed altogether. The model's own come with details. */
function keep(terms: string[], details: Details): void {
  pending ??= {
    terms: new Set(),
    pushed: new Set(),
    details: Object.create(null) as CollectionChangeDetails,
  };
  for (const term of terms) {
    pending.terms.add(term);
    if (details) {
      pending.pushed.add(term);
    }
  }
  for (const [term, change] of Object.entries(details ?? {})) {
    // An event may bring the collection anew and tell of rows in it.
    const isRepeated = term in pending.details || terms.indexOf(term) < terms.lastIndexOf(term);
    pending.details[term] = isRepeated ? { itemized: false } : change;
  }
}
