/*
 * Passes one step of a path along a list of resolvers until one sets the context's resolved flag.
 * The flag, not the returned value, decides, since null can be a real answer. It is cleared before
 * reads, writes and the questions about type and read-only state, or an old success would end the
 * search at the first resolver. Resolvers are asked in the order they were added.
 */
import { PropertyNotFoundException, UnsupportedOperationException } from '../../util/exceptions';
import type { ELContext } from '../context';
import type { ELResolver } from './resolver';

/** A chain of resolvers: the first one that has an answer gives it. */
export class CompositeELResolver implements ELResolver {
  readonly resolvers: ELResolver[] = [];

  add(resolver: ELResolver): void {
    this.append(resolver, false);
  }

  registerELResolver(resolver: ELResolver): void {
    this.append(resolver, true);
  }

  private append(resolver: ELResolver, temporary: boolean): void {
    requireResolver(resolver);
    // The mark sits on the resolver itself, so adding the same object to another chain changes it
    // for both.
    resolver.temporary = temporary;
    this.resolvers.push(resolver);
  }

  unregisterELResolver(resolver: ELResolver): void {
    requireResolver(resolver);
    // Tested before the lookup, so a permanent resolver is refused even when it isn't in this
    // chain.
    if (!resolver.temporary) {
      throw new Error('can not remove a non-temporary resolver.');
    }
    const position = this.resolvers.indexOf(resolver);
    if (position >= 0) {
      this.resolvers.splice(position, 1);
    }
  }

  getValue(context: ELContext, base: unknown, property: string): unknown {
    context.setPropertyResolved(false);
    for (const resolver of this.resolvers) {
      const value = resolver.getValue(context, base, property);
      if (context.isPropertyResolved()) {
        return value;
      }
    }
    // Reading fails loudly when nobody answers, while `setValue` returns without an error in that
    // case. The exception carries no name; the caller knows the path.
    throw new PropertyNotFoundException();
  }

  setValue(context: ELContext, base: unknown, property: string, value: unknown): void {
    this.ask(context, (resolver) => resolver.setValue(context, base, property, value));
  }

  isReadOnly(context: ELContext, base: unknown): boolean {
    // The default applies to an empty chain; otherwise the last resolver's answer stands if none
    // sets the flag.
    return this.ask(context, (resolver) => resolver.isReadOnly(context, base)) ?? false;
  }

  getType(context: ELContext, base: unknown, property: string): string | null {
    return this.ask(context, (resolver) => resolver.getType(context, base, property)) ?? null;
  }

  /** The answer of the first resolver that sets the flag, else of the last one. */
  private ask<T>(context: ELContext, question: (resolver: ELResolver) => T): T | undefined {
    context.setPropertyResolved(false);
    let answer: T | undefined;
    for (const resolver of this.resolvers) {
      answer = question(resolver);
      if (context.isPropertyResolved()) {
        break;
      }
    }
    return answer;
  }

  getCommonPropertyType(context: ELContext, base: unknown): string | null {
    let type: string | null = null;
    for (const resolver of this.resolvers) {
      type = resolver.getCommonPropertyType(context, base);
      if (type !== null && context.isPropertyResolved()) {
        break;
      }
    }
    return type;
  }

  getFeatureDescriptors(): null {
    throw new UnsupportedOperationException('feature descriptions not available');
  }
}

function requireResolver(resolver: ELResolver | null | undefined): void {
  if (!resolver) {
    throw new Error('resolver can not be null');
  }
}
