/*
 * Builds, at run time, a shape class whose getters and setters pass to the peer's methods of the
 * same name.
 */
import type { HyvContext } from '../context/context';
import type { ShapePeer } from '../context/peers';
import { addOperation } from '../object-model';
import { HyvShape } from './shape';

type Accessors<Name extends string> = `get${Name}` | `set${Name}`;
type Operations = Record<string, (...args: unknown[]) => unknown>;

interface ForwardingClass<Name extends string> {
  new <Peer extends ShapePeer & Record<Accessors<Name>, unknown>>(
    context: HyvContext,
    peer: Peer,
  ): HyvShape & Pick<Peer, Accessors<Name>>;
}

/** The class of a shape whose peer keeps these properties: "X" stands for `getX` and `setX`. */
export function forwarding<Name extends string>(...properties: Name[]): ForwardingClass<Name> {
  class ForwardingShape extends HyvShape {}
  // The name 'Points' yields the operations getPoints and setPoints.
  for (const operation of properties.flatMap((name) => [`get${name}`, `set${name}`])) {
    addOperation(ForwardingShape, operation, function (this: { impl: Operations }, value: unknown) {
      // The peer's method is looked up at each call, and a getter called without an argument
      // passes undefined along.
      return this.impl[operation](value);
    });
  }
  // The compiler cannot see methods added in a loop, so the cast declares them.
  return ForwardingShape as unknown as ForwardingClass<Name>;
}
