import { addOperation } from '../../../toolkit';
import type { HyvContext } from '../../context/context';
import { HyvHtmlImplFactory } from './html-factory';

// biome-ignore lint/suspicious/noExplicitAny: each class takes arguments of its own
type Classes = Record<string, new (...args: any[]) => object>;

type Makers<Made extends Classes> = {
  [Name in keyof Made]: (...args: ConstructorParameters<Made[Name]>) => InstanceType<Made[Name]>;
};

/** A factory whose operations make an object of these classes each. */
export function making<Made extends Classes>(
  classes: Made,
): abstract new (
  context?: HyvContext,
) => Makers<Made> & HyvHtmlImplFactory {
  abstract class Factory extends HyvHtmlImplFactory {}
  for (const [name, Peer] of Object.entries(classes)) {
    addOperation(Factory, name, (...args: unknown[]) => new Peer(...args));
  }
  return Factory as never;
}
