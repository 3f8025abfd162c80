import { warn } from '../render/deprecated';
import { isOfPage } from '../tree/page-root';
import type { ZuxNode } from '../tree/zux-node';
import { updatePage } from './critical-section';
import { completePageBuild } from './data-change-listener';
import { ZuxNodeUpdateArguments } from './update-arguments';
import { updateNodes } from './update-pass';

/** The older form: each node with a record whose names are the attributes. */
type OlderArguments = (ZuxNode | Record<string, unknown>)[];

/** Reads attributes of some nodes anew and shows what has changed, as soon as nothing else is under way. */
export function markNodeForUpdate(...args: [ZuxNodeUpdateArguments] | OlderArguments): void {
  const request = args[0] instanceof ZuxNodeUpdateArguments ? args[0] : convert(args as OlderArguments);
  updatePage(() => {
    updateNodes(request);
    // Of the page that is left, nodes may still come by.
    if (request.getAffectedNodes().some(isOfPage)) {
      completePageBuild();
    }
  });
}

/** The same for one attribute. */
export function requestUpdate(node: ZuxNode, attribute: string): void {
  const request = new ZuxNodeUpdateArguments();
  request.setAffectedAttribute(node, attribute);
  markNodeForUpdate(request);
}

function convert(args: OlderArguments): ZuxNodeUpdateArguments {
  warn(
    'Passing nodes and objects as arguments',
    'Pass one qiv.vq.internal.zux.ZuxNodeUpdateArguments object',
  );
  const request = new ZuxNodeUpdateArguments();
  for (let i = 0; i + 1 < args.length; i += 2) {
    for (const name of Object.keys(args[i + 1])) {
      request.setAffectedAttribute(args[i] as ZuxNode, name);
    }
  }
  return request;
}
