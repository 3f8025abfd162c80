import { warnOnce } from '../../core/base';
import { flowElements } from './flow-elements';
import { childrenOf, childText } from './xml-children';

/** Tells the author of a flow what he has written without any effect, mostly by a slip of the keyboard. */
export function checkFlow(file: string, flow: Element): void {
  for (const { localName } of flow.querySelectorAll('*')) {
    if (!flowElements.has(localName)) {
      warnOnce('QIVc', file, `<${localName}>: There is no element of this name.`);
    }
  }
  for (const rule of flow.querySelectorAll('control-flow-rule')) {
    const from = childText(rule, 'from-activity-id');
    const outcomes = childrenOf(rule, 'control-flow-case').map((each) => childText(each, 'from-outcome'));
    for (const outcome of new Set(outcomes.filter((each, index) => outcomes.indexOf(each) !== index))) {
      const ways = `several ways for ${outcome === null ? 'any outcome' : `"${outcome}"`}`;
      const text = `<control-flow-case>: "${from}" has ${ways}, and only one counts. Use a router.`;
      warnOnce('QIVc', file, text);
    }
  }
}
