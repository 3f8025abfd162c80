import { make } from '../../platform/dom';
import {
  applyRowUpdates,
  CORE_NAMESPACE,
  createRows,
  getMaxRows,
  getTextValue,
  hasCollection,
  isDesignTime,
  isWaitingForRows,
  type Renderer,
  visitRows,
  walkRows,
  type ZuxNode,
  ZuxNodeChangeResult,
  ZuxNodeStates,
} from '../../runtime';
import { Controller } from './controller';
import { findController, keepController } from './controllers';
import { followFinger } from './drags';
import { createParts, createWrapper, say } from './elements';
import { followHolds } from './hold';
import { followKeys } from './keys';
import { check, logSevere } from './report';
import { readSettings, type Settings } from './settings';

const ITEM = ['nodeStamp'];

/** A strip of items that the user turns with a finger. */
export const carousel: Renderer<HTMLElement> = {
  createChildrenNodes(node) {
    const facet = node.getTag().getChildFacetTag('nodeStamp');
    if (!isDesignTime()) {
      check(facet, 'Illegal state detected -- nodeStamp facet missing from carousel');
      const [item] = facet!.getChildren(CORE_NAMESPACE, 'carouselItem');
      check(item, 'Illegal state detected -- carouselItem in nodeStamp facet missing from carousel');
    }
    if (!node.isAttributeDefined('value') || !facet) {
      return false;
    }
    if (hasCollection(node) && !isWaitingForRows(node)) {
      createRows(node, ITEM);
      node.setState(ZuxNodeStates.ABLE_TO_RENDER);
    }
    return true;
  },

  visitChildren: (node, context, callback) => visitRows(node, ITEM, context, callback),

  create(node, id) {
    const settings = readSettings(node);
    const parts = createParts(id, settings, getTextValue(node.getAttribute('shortDesc')));
    appendItems(node, parts.rows, settings);
    const controller = new Controller(node, settings, parts);
    keepController(controller);
    if (controller.items.length === 0) {
      parts.root.classList.add('zux-carousel-empty');
      parts.rows.append(make('span', null, say('MSG_NO_DATA')));
    }
    followFinger(controller);
    followHolds(controller);
    followKeys(controller);
    return parts.root;
  },

  init: (root) => findController(root)?.start(),

  updateChildren(node, change) {
    // The user may be turning it: rows that have only changed leave it alone.
    return change.hasChanged('value') || node.isOutdated
      ? applyRowUpdates(node, ITEM, change, ZuxNodeChangeResult.NONE)
      : ZuxNodeChangeResult.REFRESH;
  },

  preDestroy: ([root]) => findController(root)?.release(),
  destroy: ([root]) => findController(root)?.destroy(),
};

function appendItems(node: ZuxNode, rows: HTMLElement, settings: Settings): void {
  walkRows(
    node,
    (key) => {
      settings.currentKey ??= String(key);
      try {
        const item = node
          .getChildren('nodeStamp', key)
          .find(({ tag, state }) => tag.name === 'carouselItem' && state !== ZuxNodeStates.INITIAL)
          ?.renderNode()?.[0];
        if (item) {
          rows.append(createWrapper(item, String(key), settings));
        }
      } catch (error) {
        logSevere('*** Unexpected carousel item create problem:', error);
      }
    },
    0,
    getMaxRows(node),
  );
  rows.setAttribute('data-zuxRowCount', String(rows.childElementCount));
  rows.setAttribute('data-zuxCurrentItemKey', settings.currentKey ?? '0');
  if (rows.childElementCount > 0) {
    rows.setAttribute('data-zuxStartRow', '0');
  }
}
