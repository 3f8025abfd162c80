import type { ElementSet, Result } from '../../platform/dom';
import { type Direction, readDirection } from './direction';
import { registerTransitionHandler, type TransitionHandler } from './registry';
import { runTransition } from './run-transition';

/** The old element goes out on one side while the new one comes in from the other. */
export function slide(
  [leaving]: ElementSet,
  [entering]: ElementSet,
  isBack: boolean,
  to: Direction,
): Result<unknown> {
  const direction = readDirection(to, isBack);
  const isVertical = direction === 'up' || direction === 'down';
  const size = isVertical ? leaving.offsetHeight : leaving.offsetWidth;
  const offset = direction === 'right' || direction === 'down' ? -size : size;
  return runTransition(leaving, entering, {
    timing: 'transitioning',
    start() {
      fixSize(leaving, entering, isVertical, size);
      if (isVertical) {
        entering.style.top = `${offset}px`;
      } else {
        // With a fixed width only one of them counts, by the document's direction.
        entering.style.left = `${offset}px`;
        entering.style.right = `${-offset}px`;
      }
    },
    end() {
      const move = isVertical ? `translate(0,${-offset}px)` : `translate(${-offset}px,0)`;
      leaving.style.transform = entering.style.transform = move;
    },
  });
}

/** The two elements turn like the sides of a card. */
export function flip(
  [leaving]: ElementSet,
  [entering]: ElementSet,
  isBack: boolean,
  to: Direction,
): Result<unknown> {
  const direction = readDirection(to, isBack);
  const isVertical = direction === 'up' || direction === 'down';
  const angle = direction === 'right' || direction === 'up' ? 180 : -180;
  const turn = (degrees: number) => `${isVertical ? 'rotateX' : 'rotateY'}(${degrees}deg)`;
  return runTransition(leaving, entering, {
    timing: 'transitioning-slow',
    start() {
      fixSize(leaving, entering, isVertical, isVertical ? leaving.offsetHeight : leaving.offsetWidth);
      leaving.classList.add('face');
      entering.classList.add('face');
      leaving.style.transform = turn(0);
      entering.style.transform = turn(-angle);
      // iPhones show the back of what scrolls, so who is turned away isn't seen until the cards stand on edge. With
      // "visibility" the web view would stop there to reckon the styles of all that is on them.
      entering.style.opacity = '0';
    },
    end() {
      leaving.style.opacity = '0';
      entering.style.opacity = '1';
      leaving.style.transform = turn(angle);
      entering.style.transform = turn(0);
    },
  });
}

function fade([leaving]: ElementSet, [entering]: ElementSet): Result<unknown> {
  return runTransition(leaving, entering, {
    timing: 'transitioning-slow',
    start() {
      leaving.style.opacity = '1';
      entering.style.opacity = '0';
    },
    end() {
      leaving.style.opacity = '0';
      entering.style.opacity = '1';
    },
  });
}

function fixSize(leaving: HTMLElement, entering: HTMLElement, isVertical: boolean, size: number): void {
  const edge = isVertical ? 'height' : 'width';
  leaving.style[edge] = entering.style[edge] = `${size}px`;
}

/** The transitions that a task flow can name. */
export function registerPageTransitions(): void {
  const towards =
    (move: typeof slide, direction: Direction): TransitionHandler =>
    (leaving, entering, isBack) =>
      move(leaving, entering, isBack, direction);
  for (const [name, move] of [
    ['slide', slide],
    ['flip', flip],
  ] as const) {
    registerTransitionHandler(name, towards(move, 'start'));
    registerTransitionHandler(`${name}Start`, towards(move, 'start'));
    registerTransitionHandler(`${name}End`, towards(move, 'end'));
    registerTransitionHandler(`${name}Left`, towards(move, 'left'));
    registerTransitionHandler(`${name}Right`, towards(move, 'right'));
    registerTransitionHandler(`${name}Up`, towards(move, 'up'));
    registerTransitionHandler(`${name}Down`, towards(move, 'down'));
  }
  for (const name of ['fade', 'fadeIn', 'fadeOut']) {
    registerTransitionHandler(name, fade);
  }
}
