import type { HyvContext } from '../context/context';
import type { ContainerPeer } from '../context/peers';
import { HyvContainer } from './container';

/** The root of a context's display list. */
export class HyvStage extends HyvContainer {
  constructor(
    context: HyvContext,
    root: Element,
    id?: string | null,
    peer: ContainerPeer = context.getImplFactory().newStage(root, id),
  ) {
    super(context, id, peer);
  }
}
