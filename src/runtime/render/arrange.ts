import { getData } from '../../platform/dom';
import { keepTyping } from '../drafts/keep-typing';
import { noteMoved } from '../gestures/second-tap';
import { isShifted } from '../rows/plain-rows';
import { removeSiblings } from './removal';

/**
 * Puts elements in the place of others that stand side by side, before the next one. Those that are among both stay, and
 * as few of them as possible move: who reads there with a screen reader would lose his place. Answers with those that came.
 */
export function arrange(
  parent: Element,
  former: readonly HTMLElement[],
  wanted: readonly HTMLElement[],
  next: Element | null,
): HTMLElement[] {
  const places = new Map(former.map((element, place) => [element, place]));
  const still = findStill(wanted, places);
  const isWanted = new Set(wanted);
  const gone = former.filter((element) => !isWanted.has(element));
  const moving = wanted.filter((element) => !still.has(element));
  keepTyping([...gone, ...moving], () => {
    removeSiblings(gone);
    let following = next;
    for (const element of [...wanted].reverse()) {
      if (!still.has(element)) {
        parent.insertBefore(element, following);
      }
      following = element;
    }
  });
  noteMoved(() =>
    wanted.filter((each, place) => {
      const component = each.matches('.zux-node') ? each : each.querySelector('.zux-node');
      const node = component && getData(component, 'zuxNode');
      // As many as before, but drawn anew, are the same.
      const isOther = each !== former[place] && (former.length !== wanted.length || places.has(each));
      return (node && isShifted(node)) ?? isOther;
    }),
  );
  return moving.filter((element) => !places.has(element));
}

/** As many as possible of those that stand in the wanted order already. */
function findStill(wanted: readonly Element[], places: ReadonlyMap<Element, number>): Set<Element> {
  interface Run {
    element: Element;
    place: number;
    before?: Run;
  }
  // For each length, the run that ends furthest ahead.
  const runs: Run[] = [];
  for (const element of wanted) {
    const place = places.get(element);
    if (place !== undefined) {
      let length = runs.length;
      while (length > 0 && runs[length - 1].place > place) {
        length--;
      }
      runs[length] = { element, place, before: runs[length - 1] };
    }
  }
  const still = new Set<Element>();
  for (let run = runs.at(-1); run; run = run.before) {
    still.add(run.element);
  }
  return still;
}
