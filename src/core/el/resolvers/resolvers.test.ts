/*
 * Checks how a value is found through a chain of resolvers, on the shared context and on contexts
 * built for one test. The test that registers a resolver with the shared context also takes it out
 * again, as that chain is used outside the test as well.
 */
import { expect, it } from 'vitest';
import { addVariable, getLocalValue, parse } from '../..';
import { ELContext } from '../context';
import { CompositeELResolver } from './composite';
import { MapELResolver } from './plain-resolvers';

/** Knows the members of a text. */
class TextResolver extends MapELResolver {
  override isResolvable(base: unknown): base is never {
    return typeof base === 'string';
  }

  protected override read(text: unknown, property: string): unknown {
    return property === 'size' ? String(text).length : undefined;
  }
}

it('keeps what a mock model puts into a scope before the first read', () => {
  addVariable('viewScope', { a: 1 });
  expect(getLocalValue('#{viewScope.a}')).toBe(1);
});

it('a chain takes further resolvers and gives them back', () => {
  const { context } = qiv.vq.internal;
  const chain = context.getELResolver() as CompositeELResolver;
  const resolver = new TextResolver();
  context.setVariable('text', 'abc');
  chain.registerELResolver(resolver);
  expect(getLocalValue('#{text.size}')).toBe(3);
  chain.unregisterELResolver(resolver);
  expect(getLocalValue('#{text.size}')).toBeUndefined();
  // The first resolver was in the chain before the test registered its own, so it can't be taken
  // out.
  expect(() => chain.unregisterELResolver(chain.resolvers[0])).toThrow(
    'can not remove a non-temporary resolver.',
  );
});

it('a context reads through the resolvers that it was given', () => {
  const chain = new CompositeELResolver();
  const context = new ELContext(chain);
  context.setVariable('a', 1);
  // The variable is set, but no resolver has been added to this chain yet, so the read throws with
  // the name as its message.
  expect(() => parse('#{a}').evaluate(context)).toThrow(expect.objectContaining({ message: 'a' }));
  chain.add(new MapELResolver(true));
  expect(() => chain.setValue(context, { a: 1 }, 'a', 2)).toThrow('resolver is read-only');
});

it('another context makes its scopes with the first read', () => {
  const context = new ELContext();
  // The value is set before this context has been read from. The first read makes the scopes and
  // replaces it.
  context.setVariable('deviceScope', 'lost');
  expect(parse('#{deviceScope}').evaluate(context)).toEqual({ device: {}, hardware: { screen: {} } });
});
