import { getPageRootNode } from '../tree/page-root';
import type { ZuxNode } from '../tree/zux-node';
import { ZuxNodeStates } from '../types';
import { markNodeForUpdate } from './mark-node-for-update';
import { ZuxNodeUpdateArguments } from './update-arguments';

const { INITIAL } = ZuxNodeStates;

/** So long the page may show former rows, in milliseconds: where they change all the time, nobody would see new ones. */
const LONGEST = 3000;

/** Collections in rows that the page has shown before, until their own rows are there. */
const awaited = new Set<ZuxNode>();

/** What is drawn only then, by id: it may be made anew meanwhile. */
const postponed = new Map<string, { node: ZuxNode; isOverdue: boolean }>();

/** For a node whose rows have taken the place of others. */
export function awaitInnerRows(node: ZuxNode): void {
  if (node.state === INITIAL && node.tag.isCollection('value')) {
    awaited.add(node);
  } else {
    node.childNodes.forEach(awaitInnerRows);
  }
}

/** For a node that has been updated. Its collection may have come, with others in it, or be missing now. */
export function followInnerRows(node: ZuxNode, wasShown: boolean): void {
  const isMissing = node.state === INITIAL && node.getAttribute('value') === undefined;
  const isLost = isMissing && wasShown && isInRow(node);
  if (awaited.delete(node) ? !isMissing : isLost) {
    awaitInnerRows(node);
  }
}

/** For a node whose rows can't be fetched. */
export function stopAwaiting(node: ZuxNode): void {
  if (awaited.delete(node)) {
    drawPostponed();
  }
}

/** Rows would collapse until their inner ones are back, and the user tap on others than he means. */
export function drawWhenComplete(node: ZuxNode): void {
  const id = node.getId();
  const draw = postponed.get(id) ?? { node, isOverdue: false };
  const lacksRows = [...awaited].some((rows) => rows.state === INITIAL && isWithin(rows, node));
  if (!lacksRows || draw.isOverdue || !node.getElement()) {
    postponed.delete(id);
    node.rerenderNode();
    return;
  }
  if (!postponed.has(id)) {
    setTimeout(() => {
      draw.isOverdue = true;
      drawPostponed();
    }, LONGEST);
  }
  draw.node = node;
  postponed.set(id, draw);
}

/** What is still to be drawn on the page. */
export function listPostponed(): ZuxNode[] {
  for (const [id, { node }] of postponed) {
    if (!isWithin(node, null)) {
      postponed.delete(id);
    }
  }
  if (postponed.size === 0) {
    awaited.clear();
  }
  return [...postponed.values()].map(({ node }) => node);
}

/** Any update of the page looks after them. */
function drawPostponed(): void {
  if (postponed.size > 0) {
    markNodeForUpdate(new ZuxNodeUpdateArguments());
  }
}

/** Not for what has been made anew since; without another node, whether it is on the page. */
function isWithin(node: ZuxNode, around: ZuxNode | null): boolean {
  const { parent } = node;
  if (node === around || !parent) {
    return node === (around ?? getPageRootNode());
  }
  return parent.childNodes.find(node) !== undefined && isWithin(parent, around);
}

function isInRow({ key, parent }: ZuxNode): boolean {
  return key !== null || (parent !== null && isInRow(parent));
}
