import { make } from '../../platform/dom';
import {
  arrange,
  CORE_NAMESPACE,
  drawNode,
  getMaxRows,
  getTextValue,
  hasCollection,
  hasOwnRows,
  isDesignTime,
  isSameValue,
  isWaitingForRows,
  type Renderer,
  refreshInPlace,
  renderAndStart,
  updateRows,
  visitRows,
  walkRows,
  withUpkeep,
  type ZuxAttributeChange,
  type ZuxNode,
  ZuxNodeChangeResult,
  ZuxNodeStates,
} from '../../runtime';
import { Controller } from './controller';
import { findOwn, keepController } from './controllers';
import { followFinger } from './drags';
import { createParts, createWrapper, say } from './elements';
import { followHolds } from './hold';
import { followKeys } from './keys';
import { check, logSevere } from './report';
import { readSettings, type Settings } from './settings';

const { NONE, REFRESH, REPLACE, RERENDER } = ZuxNodeChangeResult;
const ITEM = ['nodeStamp'];

/** Those whose other attributes have changed since they were drawn: they show them together with the next rows. */
const outdated = new WeakSet<ZuxNode>();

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
      updateRows(node, ITEM, null);
      // It may yet wait for the item to begin with.
      if (node.getState() === ZuxNodeStates.INITIAL) {
        node.setState(ZuxNodeStates.ABLE_TO_RENDER);
      }
    }
    return true;
  },

  visitChildren: (node, context, callback) => visitRows(node, ITEM, context, callback),

  create: withUpkeep(createCarousel, { arrange: arrangeItems, refresh: refreshItems }),

  init: (root) => findOwn(root)?.start(),

  updateChildren(node, change) {
    const isOther = (name: string) =>
      name !== 'value' && !isSameValue(change.getOldValue(name), node.getAttribute(name));
    if (change.getChangedAttributeNames().some(isOther)) {
      outdated.add(node);
    }
    if (!change.hasChanged('value')) {
      return REFRESH;
    }
    if (hasOwnRows(node, carousel)) {
      return REPLACE;
    }
    // The user may be turning it: rows that have only changed leave it alone.
    const isMoved = updateRows(node, ITEM, change.getCollectionChange('value'));
    return outdated.has(node) ? RERENDER : isMoved ? REFRESH : NONE;
  },

  refresh: refreshInPlace,

  preDestroy: ([root]) => findOwn(root)?.release(),
  destroy: ([root]) => findOwn(root)?.destroy(),
};

function createCarousel(node: ZuxNode, id: string): HTMLElement {
  outdated.delete(node);
  const settings = readSettings(node);
  const parts = createParts(id, settings, getTextValue(node.getAttribute('shortDesc')));
  parts.rows.append(...drawItems(node, settings));
  settings.currentKey ??= parts.rows.firstElementChild?.getAttribute('data-zuxRk') ?? null;
  describeItems(parts.rows, settings.currentKey);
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
}

function refreshItems(root: HTMLElement, node: ZuxNode, change: ZuxAttributeChange): void {
  if (change.hasChanged('value')) {
    arrangeItems(root, node);
  }
}

/** The user may be turning it: the others stay as they are. */
function arrangeItems(root: HTMLElement, node: ZuxNode): void {
  const controller = findOwn(root) as Controller;
  const { parts, settings, items } = controller;
  renderAndStart(() => {
    const wanted = drawItems(node, settings, items);
    if (items.length === 0 || wanted.length === 0) {
      node.rerenderNode();
      return;
    }
    arrange(parts.rows, items, wanted, null);
    controller.renewItems(wanted);
    describeItems(parts.rows, wanted[controller.current].getAttribute('data-zuxRk'));
  });
}

/** The places of all rows: the former ones as far as they are there. */
function drawItems(node: ZuxNode, settings: Settings, former: readonly HTMLElement[] = []): HTMLElement[] {
  const items: HTMLElement[] = [];
  const end = getMaxRows(node);
  walkRows(node, (key, _row, index) => {
    if (index >= end) {
      return;
    }
    try {
      const item = node
        .getChildren('nodeStamp', key)
        .find(({ tag, state }) => tag.name === 'carouselItem' && state !== ZuxNodeStates.INITIAL);
      const wrapper = item?.isRendered() && former.find((place) => place.contains(item.element));
      const element = wrapper ? null : item && drawNode(item);
      if (wrapper) {
        items.push(wrapper);
      } else if (element) {
        items.push(createWrapper(element, String(key), settings));
      }
    } catch (error) {
      logSevere('*** Unexpected carousel item create problem:', error);
    }
  });
  return items;
}

function describeItems(rows: HTMLElement, currentKey: string | null): void {
  rows.setAttribute('data-zuxRowCount', String(rows.childElementCount));
  rows.setAttribute('data-zuxCurrentItemKey', currentKey ?? '0');
  if (rows.childElementCount > 0) {
    rows.setAttribute('data-zuxStartRow', '0');
  }
}
