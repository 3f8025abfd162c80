import type { Renderer, Renderers } from '../types';
import { noteStart } from './upkeep';

const renderers = new Map<string, Renderer>();

/** Stores each renderer under the prefix that pages write and the tag's local name. */
export function registerRenderers(prefix: string, handlers: Renderers): void {
  for (const [name, renderer] of Object.entries(handlers)) {
    const component = typeof renderer === 'function' ? { create: renderer } : renderer;
    renderers.set(prefix ? `${prefix}:${name}` : name, component);
    noteStart(component);
  }
}

export function findRenderer(prefixedName: string): Renderer | null {
  return renderers.get(prefixedName) ?? null;
}
