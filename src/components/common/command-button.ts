/*
 * Draws a button and joins it to touch. `create` makes the frame and its label from the node's
 * attributes; `init` then takes the element in hand, adds the icon, hooks up the tap and sets
 * either the pressed look or the disabled mark. Both look for the label by its class, so that
 * class has to stay the same in the two.
 */
import { make } from '../../platform/dom';
import {
  addCSSClassName,
  buildRelativePath,
  getCSSClassNameIndex,
  getTextValue,
  isValueTrue,
  onDrag,
  type Renderer,
  type ZuxNode,
} from '../../runtime';
import { actOnTap } from './command-action';
import { followFinger } from './pressed-look';

export const commandButton: Renderer<HTMLElement> = {
  create(node) {
    const text = getTextValue(node.getAttribute('text'));
    const attributes = {
      tabindex: '0',
      role: 'button',
      class: isBackButton(node) ? 'zux-commandButton-back' : null,
      'aria-label': (!text && getTextValue(node.getAttribute('shortDesc'))) || null,
    };
    return make('div', attributes, make('label', { class: 'zux-commandButton-label' }, text));
  },

  init(element, node) {
    const label = element.querySelector('.zux-commandButton-label');
    // An application may have put a frame around it, which is pressed as a whole.
    const button = label?.parentElement ?? element;
    addIcon(button, node);
    if (!label?.textContent) addCSSClassName(button, 'zux-label-no-text');
    // Asked anew at every tap, while the mark and the pressed look below are settled once, when
    // the element is set up.
    const isDisabled = () => isValueTrue(node.getAttribute('disabled'));
    actOnTap(element, node, () => !isDisabled());
    // A finger that slides away presses nothing: a drag drops the taps that are under way.
    onDrag(element, {});
    if (isDisabled()) button.setAttribute('aria-disabled', 'true');
    else followFinger(element);
  },
};

/**
 * The tag itself must carry the action "__back", and "zux-commandButton-normal" in its style class
 * turns the look off.
 */
function isBackButton(node: ZuxNode): boolean {
  const styleClass = getTextValue(node.getAttribute('styleClass'));
  return (
    node.getTag().getAttribute('action') === '__back' &&
    getCSSClassNameIndex(styleClass, 'zux-commandButton-normal') < 0
  );
}

/**
 * With a dot, as in "add.png", the icon is a picture put before the label; without one only the
 * position class is set.
 */
function addIcon(button: HTMLElement, node: ZuxNode): void {
  const icon = getTextValue(node.getAttribute('icon'));
  if (!icon) return;
  if (icon.includes('.')) {
    button.prepend(make('img', { class: 'zux-commandButton-icon', src: buildRelativePath(icon), alt: '' }));
  }
  const position = node.getAttribute('iconPosition') === 'trailing' ? 'trailing' : 'leading';
  addCSSClassName(button, `zux-iconPosition-${position}`);
}
