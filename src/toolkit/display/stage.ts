import type { HyvContext } from '../context/context';
import { HyvContainer } from './container';

/** The root of a context's display list. */
export class HyvStage extends HyvContainer {
  constructor(context: HyvContext, root: Element, id?: string | null) {
    super(context, id, context.getImplFactory().newStage(root, id));
  }
}
