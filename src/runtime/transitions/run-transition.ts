import { all, type Result, raise, transitionsOver } from '../../platform/dom';

interface Move {
  /** The skin's class that gives the containers their time. */
  timing: 'transitioning' | 'transitioning-slow';
  start(): void;
  end(): void;
}

/** Moves two elements, one in the place of the other, from their start styles to their end styles, then drops the leaving one. */
export function runTransition(leaving: HTMLElement, entering: HTMLElement, move: Move): Result<unknown> {
  const around = entering.parentElement as HTMLElement;
  move.start();
  around.classList.add('transitioning');
  entering.classList.replace('new', 'showing');
  // The web view must lay out the start, or there is nothing to move from.
  void entering.offsetWidth;
  leaving.classList.add(move.timing);
  entering.classList.add(move.timing);
  move.end();
  return all([transitionsOver(leaving), transitionsOver(entering)]).done(() => {
    leaving.remove();
    around.classList.remove('transitioning');
    entering.classList.remove(move.timing, 'face');
    entering.classList.replace('showing', 'current');
    const { offsetWidth: width, offsetHeight: height } = entering;
    entering.removeAttribute('style');
    if (entering.offsetWidth !== width || entering.offsetHeight !== height) {
      // The phone was turned meanwhile.
      raise(entering, 'resize');
    }
  });
}
