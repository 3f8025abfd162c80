import { findPart } from '../../platform/dom';
import type { Controller } from './controller';

const ROOT = '[data-controls]';
const controllers = new WeakMap<Element, Controller>();

export function keepController(controller: Controller): void {
  controllers.set(controller.parts.root, controller);
}

export function findOwn(carousel: HTMLElement): Controller | undefined {
  return controllers.get(findPart(carousel, ROOT) as HTMLElement);
}

/** That of the innermost carousel around an item. */
export function findAround(item: HTMLElement): Controller | undefined {
  return controllers.get(item.closest(ROOT) as HTMLElement);
}
