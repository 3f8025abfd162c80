/*
 * Builds a fresh chain of the resolvers for attributes, rows, lists, records and variables, in the
 * order they are asked.
 */
import { AttributeBindingELResolver, AttributeELResolver } from './attribute-resolvers';
import { CompositeELResolver } from './composite';
import { ArrayELResolver, MapELResolver, RootPropertyELResolver } from './plain-resolvers';
import { TreeBindingsELResolver, TreeNodeELResolver } from './row-resolvers';

export function builtInChain(): CompositeELResolver {
  const chain = new CompositeELResolver();
  // `add` marks a resolver as permanent, so `unregisterELResolver` refuses to take it out.
  chain.add(new AttributeELResolver());
  chain.add(new AttributeBindingELResolver());
  chain.add(new TreeBindingsELResolver());
  chain.add(new TreeNodeELResolver());
  chain.add(new ArrayELResolver());
  chain.add(new MapELResolver());
  chain.add(new RootPropertyELResolver());
  return chain;
}
