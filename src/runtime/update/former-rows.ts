import { isOfPage } from '../tree/page-root';
import type { ZuxNode } from '../tree/zux-node';
import { ZuxNodeStates } from '../types';
import { markNodeForUpdate } from './mark-node-for-update';
import { ZuxNodeUpdateArguments } from './update-arguments';

const { INITIAL } = ZuxNodeStates;

/** So long the page may show former rows, in milliseconds: where they change all the time, nobody would see new ones. */
const LONGEST = 3000;

/** Collections in rows that the page has shown before, until their own rows are there; with the id of what holds the rows. */
const awaited = new Map<ZuxNode, string>();

/** What is drawn only then, by id: it may be made anew meanwhile. */
const postponed = new Map<string, { node: ZuxNode; isOverdue: boolean }>();

/** For a node whose rows have taken the place of others. */
export function awaitInnerRows(node: ZuxNode, holder = node.__getClosestRenderedNode(true)?.getId()): void {
  if (node.state !== INITIAL || !node.tag.isCollection('value')) {
    node.childNodes.forEach((child) => {
      awaitInnerRows(child, holder);
    });
  } else if (holder) {
    awaited.set(node, holder);
  }
}

/** For a node that has been updated. Its collection may have come, with others in it, or be missing now. */
export function followInnerRows(node: ZuxNode, hadRows: boolean): void {
  const isMissing = node.state === INITIAL && node.getAttribute('value') === undefined;
  const holder = awaited.get(node);
  if (awaited.delete(node) ? !isMissing : isMissing && hadRows && isInRow(node)) {
    awaitInnerRows(node, holder);
  }
}

/** For a node whose rows can't be fetched. */
export function stopAwaiting(node: ZuxNode): void {
  if (awaited.delete(node)) {
    drawPostponed();
  }
}

/**
 * What the page goes on showing for the node, if its new rows aren't complete: they would collapse until their inner ones
 * are back, and the user tap on others than he means. A row that is new itself isn't shown until then.
 */
export function findFormerElement(node: ZuxNode): HTMLElement | null | undefined {
  const id = awaited.size > 0 ? node.getId() : '';
  const draw = postponed.get(id) ?? { node, isOverdue: false };
  if (!id || draw.isOverdue || !lacksRows(id)) {
    return undefined;
  }
  const element = node.getElement();
  if (!element && node.key === null) {
    return undefined;
  }
  draw.node = node;
  if (!postponed.has(id)) {
    postponed.set(id, draw);
    setTimeout(() => {
      draw.isOverdue = true;
      drawPostponed();
    }, LONGEST);
  }
  return element;
}

/** What can be drawn by now. */
export function takeComplete(): ZuxNode[] {
  const complete = [...postponed].filter(([id, { isOverdue }]) => isOverdue || !lacksRows(id));
  for (const [id] of complete) {
    postponed.delete(id);
  }
  if (postponed.size === 0) {
    awaited.clear();
  }
  return complete.map(([, { node }]) => node);
}

/** Any update of the page looks after them. */
function drawPostponed(): void {
  if (postponed.size > 0) {
    markNodeForUpdate(new ZuxNodeUpdateArguments());
  }
}

function lacksRows(holder: string): boolean {
  return [...awaited].some(([node, id]) => id === holder && node.state === INITIAL && isAttached(node));
}

/** Not when it has been made anew since, or its page has gone. */
function isAttached(node: ZuxNode): boolean {
  const { parent } = node;
  return parent ? parent.childNodes.find(node) !== undefined && isAttached(parent) : isOfPage(node);
}

function isInRow({ key, parent }: ZuxNode): boolean {
  return key !== null || (parent !== null && isInRow(parent));
}
