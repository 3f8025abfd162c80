import type { HyvContext } from '../context/context';
import type { LineArguments, LinePeer } from '../context/peers';
import { forwarding } from './forwarding';

export class HyvLine extends forwarding('X1', 'Y1', 'X2', 'Y2')<LinePeer> {
  constructor(context: HyvContext, ...shape: LineArguments) {
    super(context, context.getImplFactory().newLine(...shape));
  }
}
