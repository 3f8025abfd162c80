type Callable = (...args: unknown[]) => unknown;

/** The name under which the native side can call a function: its own when it is global, else an alias. */
export function GetFunctionName(callable: unknown): string | null {
  if (typeof callable !== 'function') {
    return null;
  }
  const { name } = callable;
  const isGlobal = name !== '' && (window as unknown as Record<string, unknown>)[name] === callable;
  return isGlobal ? name : anomToNameFunk(callable as Callable);
}

/** Gives the function an alias that works once. */
export function anomToNameFunk(callable: Callable): string {
  const key = nextKey();
  window._anomFunkMap[key] = (...args) => {
    callable(...args);
    delete window._anomFunkMap[key];
  };
  return `_anomFunkMap.${key}`;
}

/** An alias for a function that the native side calls again and again, as it does an activation handler. */
export function nameForGood(callable: Callable): string {
  const name = GetFunctionName(callable) as string;
  const key = name.replace('_anomFunkMap.', '');
  if (key !== name) {
    window._anomFunkMap[key] = callable;
  }
  return name;
}

function nextKey(): string {
  return `f${window._anomFunkMapNextId++}`;
}
