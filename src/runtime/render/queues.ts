import { perf } from '../../core';
import { level, logInfoResource } from '../../core/base';
import { type ElementLike, elementOf, getData } from '../../platform/dom';

type Operation = 'init' | 'postDisplay';

const MISSING = { init: 'MSG_CANT_INIT_NODE', postDisplay: 'MSG_CANT_POSTDISPLAY_NODE' };

const queues: Record<Operation, ElementLike[]> = { init: [], postDisplay: [] };

/** Items are what `create` has returned. */
export function queueForInit(made: ElementLike): void {
  queues.init.push(made);
}

export function queueForPostDisplay(made: ElementLike): void {
  queues.postDisplay.push(made);
}

export function processAndCleanInitQueue(): void {
  drain('init');
}

export function processAndCleanPostDisplayQueue(): void {
  drain('postDisplay');
}

/** One component that fails doesn't keep the others from starting. What is queued meanwhile runs as well. */
function drain(operation: Operation): void {
  const queue = queues[operation];
  for (const made of queue) {
    const element = elementOf(made);
    const node = element && getData(element, 'zuxNode');
    const renderer = node?.getTypeHandler();
    try {
      if (node && renderer?.[operation]) {
        perf.trace(`Invoking the ${operation} method on the type handler for node ${node.getId()}`);
        renderer[operation](made, node);
      } else if (node) {
        logInfoResource('ZUXInfoBundle', level.WARNING, operation, MISSING[operation], made);
      }
    } catch (error) {
      qiv.vq.internal.zux.errorHandlerImpl(null, error);
    }
  }
  queue.length = 0;
}

/**
 * Runs a step that renders and places elements, and starts their components when it is done. Inside another
 * such step the outer one does that, once everything has its place.
 */
export function renderAndStart<A extends unknown[], T>(step: (...args: A) => T, ...args: A): T {
  if (!zux.mustProcessQueues) {
    return step(...args);
  }
  zux.mustProcessQueues = false;
  try {
    const result = step(...args);
    // Starting a component may draw others.
    while (queues.init.length + queues.postDisplay.length > 0) {
      processAndCleanInitQueue();
      processAndCleanPostDisplayQueue();
    }
    return result;
  } finally {
    // After an error these elements never reach the page.
    queues.init.length = queues.postDisplay.length = 0;
    zux.mustProcessQueues = true;
  }
}
