import { flushGetValueBatchRequest, startGetValueBatchRequest } from '../../core';
import { Deferred, type Result } from '../../platform/dom';
import { clearEntered } from '../drafts/entered-values';
import { clearField } from '../drafts/field';
import { clearRecords } from '../drafts/records';
import { clearPlainRows } from '../rows/plain-rows';
import type { ZuxTag } from '../tags/zux-tag';
import { buildNodes } from '../tree/build-visit';
import { clearBindings } from '../tree/data-change-index';
import { setPageRootNode } from '../tree/page-root';
import type { ZuxNode } from '../tree/zux-node';
import { followAgain } from '../update/data-change-listener';
import { clearFaults } from '../validation/faults';
import { timed } from './timed';

/**
 * Makes the page's nodes. Resolves with the root, at once when all values are cached; otherwise the missing ones
 * are asked for together and the data change that brings them completes the build.
 */
export function buildPage(rootTag: ZuxTag): Result<ZuxNode> {
  const build = new Deferred<ZuxNode>();
  clearBindings();
  clearField();
  clearRecords();
  clearEntered();
  clearFaults();
  clearPlainRows();
  followAgain(true);
  const root = rootTag.buildZuxNode(null, null)!;
  setPageRootNode(root);
  qiv.vq.internal.zux._pageBuildDeferred = build;
  startGetValueBatchRequest();
  // After an error the build goes on with what it has.
  let isReady = true;
  attempt(() => {
    isReady = timed('zux.buildZuxNodeTree', () => buildNodes(root));
  });
  attempt(flushGetValueBatchRequest);
  if (isReady) {
    qiv.vq.internal.zux._pageBuildDeferred = null;
    build.resolve(root);
  }
  return build;
}

function attempt(step: () => void): void {
  try {
    step();
  } catch (error) {
    qiv.vq.internal.zux.errorHandlerImpl(null, error);
  }
}
