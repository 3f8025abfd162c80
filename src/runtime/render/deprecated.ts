/*
 * Passes calls under old names on to their current counterparts, after a log entry that gives both
 * names. Calls through `olderZux` and the two functions mostly go to `qiv.vq.api.zux`, those
 * through `olderApi` to the node itself. Arguments and results pass through unchanged.
 */
import { level, logInfoResource } from '../../core/base';
import type { ElementSet } from '../../platform/dom';
import type { ZuxTag } from '../tags/zux-tag';
import type { ZuxNode } from '../tree/zux-node';
import type { Renderer } from '../types';

/** The older ways to render, each of which names its successor in the log. */
export const olderZux = {
  renderNode(node: ZuxNode): ElementSet | null {
    warn('zux.renderNode', 'qiv.vq.api.zux.renderNode');
    return qiv.vq.api.zux.renderNode(node);
  },
  renderSubNodes(node: ZuxNode): ElementSet {
    warn('zux.renderSubNodes', 'qiv.vq.api.zux.renderSubNodes');
    return qiv.vq.api.zux.renderSubNodes(node);
  },
  // Asks the argument itself, so a tag and a node both work; the log gets a sentence instead of a
  // successor's name.
  getNodeTypeHandler(tagOrNode: ZuxTag | ZuxNode): Renderer | null {
    warn('zux.getNodeTypeHandler', 'Use getTypeHandler on the ZuxTag or ZuxNode instead');
    return tagOrNode.getTypeHandler();
  },
};

export const olderApi = {
  renderNode(node: ZuxNode): ElementSet | null {
    warn('qiv.vq.api.zux.renderNode', 'node.renderNode');
    return node.renderNode();
  },
  renderSubNodes(node: ZuxNode): ElementSet {
    warn('qiv.vq.api.zux.renderSubNodes', 'node.renderSubNodes');
    return node.renderSubNodes();
  },
};

export function doNavigation(action: string): void {
  warn('zux.doNavigation', 'qiv.vq.api.zux.doNavigation', level.WARNING);
  qiv.vq.api.zux.doNavigation(action);
}

/**
 * Typed after its successor, so both signatures stay alike.
 */
export const processZuxEvent: typeof qiv.vq.api.zux.processZuxEvent = (...args) => {
  warn('zux.processZuxEvent', 'qiv.vq.api.zux.processZuxEvent', level.WARNING);
  return qiv.vq.api.zux.processZuxEvent(...args);
};

/**
 * Logs at SEVERE unless told otherwise. The method is what follows the last dot: `zux.renderNode`
 * gives `renderNode`, and a name without a dot stays whole, as -1 + 1 is 0.
 */
export function warn(former: string, current: string, as = level.SEVERE): void {
  const method = former.slice(former.lastIndexOf('.') + 1);
  logInfoResource('ZUXInfoBundle', as, method, 'MSG_DEPRECATED', former, current);
}
