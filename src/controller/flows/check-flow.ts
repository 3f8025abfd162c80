import { warnOnce } from '../../core/base';
import { flowElements } from './flow-elements';

/** Tells the author of a flow what he has written without any effect, mostly by a slip of the keyboard. */
export function checkFlow(file: string, flow: Element): void {
  for (const { localName } of flow.querySelectorAll('*')) {
    if (!flowElements.has(localName)) {
      warnOnce('QIVc', file, `<${localName}>: There is no element of this name.`);
    }
  }
}
