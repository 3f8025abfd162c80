type Callable = (...args: unknown[]) => unknown;

/** The name under which the native side can call a function: its own when it is global, else an alias. */
export function GetFunctionName(callable: unknown): string | null {
  return typeof callable === 'function' ? nameOf(callable as Callable, anomToNameFunk) : null;
}

/** Gives the function an alias that works once. */
export function anomToNameFunk(callable: Callable): string {
  const alias = addAlias((...args) => {
    callable(...args);
    delete window._anomFunkMap[alias.slice(PREFIX.length)];
  });
  return alias;
}

/** The name of a function that the native side calls again and again, as it does an activation handler. */
export function nameForGood(callable: Callable): string {
  return nameOf(callable, addAlias);
}

const PREFIX = '_anomFunkMap.';

function nameOf(callable: Callable, makeAlias: (callable: Callable) => string): string {
  const { name } = callable;
  const isGlobal = name !== '' && (window as unknown as Record<string, unknown>)[name] === callable;
  return isGlobal ? name : makeAlias(callable);
}

function addAlias(callable: Callable): string {
  const key = `f${window._anomFunkMapNextId++}`;
  window._anomFunkMap[key] = callable;
  return PREFIX + key;
}
