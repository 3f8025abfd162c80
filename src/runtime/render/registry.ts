import type { Renderer, Renderers } from '../types';

const renderers = new Map<string, Renderer | Renderers[string]>();

/** Stores each renderer under the prefix that pages write and the tag's local name. */
export function registerRenderers(prefix: string, handlers: Renderers): void {
  for (const [name, renderer] of Object.entries(handlers)) {
    renderers.set(prefix ? `${prefix}:${name}` : name, renderer);
  }
}

export function findRenderer(prefixedName: string): Renderer | null {
  const found = renderers.get(prefixedName) ?? null;
  return typeof found === 'function' ? { create: found } : found;
}
