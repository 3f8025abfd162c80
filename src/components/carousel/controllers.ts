import type { Controller } from './controller';

const controllers = new WeakMap<Element, Controller>();

export function keepController(controller: Controller): void {
  controllers.set(controller.parts.root, controller);
}

/** That of the innermost carousel around an element, or of the element itself. */
export function findController(element: Element | undefined): Controller | undefined {
  const root = element?.closest('[data-controls]');
  return root ? controllers.get(root) : undefined;
}
