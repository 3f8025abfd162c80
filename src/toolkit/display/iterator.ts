import { HyvObj } from '../object-model';
import type { HyvContainer } from './container';

type Children = readonly HyvContainer[] | null | undefined;

/** Walks children in painting order, each before its own children when the walk is deep. */
export class HyvIterator extends HyvObj {
  private readonly __walk: Generator<HyvContainer, undefined>;

  constructor(list?: Children, deep = false) {
    super();
    this.__walk = visit(list, deep);
  }

  getNext(): HyvContainer | null {
    return this.__walk.next().value ?? null;
  }
}

function* visit(list: Children, deep: boolean): Generator<HyvContainer, undefined> {
  for (const child of list ?? []) {
    yield child;
    if (deep) {
      yield* visit(child.__getChildren(), deep);
    }
  }
}
