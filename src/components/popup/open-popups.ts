import { POPUP_NOTICED } from '../../core/base/times.data';
import { byId, listen, make, raise, setData } from '../../platform/dom';
import {
  arrangeChildren,
  bodyPage,
  closeLayer,
  getCurrentContainer,
  getTextValue,
  isSuccessor,
  isValueTrue,
  keepTyping,
  onTap,
  openInPause,
  openLayer,
  processDestroy,
  processPreDestroy,
  removeZuxDomNode,
  renderAndStart,
  type ZuxNode,
} from '../../runtime';
import type { ShowPopupAttributes } from './behaviors';
import { placePopup } from './place-popup';
import { createScreen } from './screen';
import { slideIn } from './slide-in';

/** In the order in which they were opened. */
const openPopups = new Set<Popup>();

/** The node may have been made anew since. */
export function getOpenPopup(node: ZuxNode): Popup | undefined {
  return [...openPopups].find((popup) => isSuccessor(node, popup.node));
}

/** One that is open already comes to the top, and is placed anew. */
export function openPopup(node: ZuxNode): void {
  const popup = getOpenPopup(node) ?? createPopup(node);
  if (popup) openInPause(() => popup.show());
}

function createPopup(node: ZuxNode): Popup | null {
  if (!node.getElement()) return null;
  releaseIds(byId(popupElementId(node)));
  const popup = new Popup(node);
  openPopups.add(popup);
  return popup;
}

/** Called before the page is left. */
export function closePopups(): void {
  for (const popup of [...openPopups].reverse()) popup.end();
  // The next page may use the same ids.
  for (const element of bodyPage().querySelectorAll(':scope > .zux-popup')) releaseIds(element);
}

listen(window, 'resize', (event) => {
  if (event.target !== window) return;
  for (const popup of openPopups) popup.place();
});

class Popup {
  private readonly element: HTMLElement;
  private readonly screen: HTMLElement;
  private readonly page = getCurrentContainer() as HTMLElement;
  /** What is loaded later makes it grow, maybe beyond the page. */
  private readonly sizeObserver = new ResizeObserver(() => this.place());

  constructor(public node: ZuxNode) {
    this.screen = createScreen(this.isDismissable());
    this.element = make('div', {
      id: popupElementId(node),
      role: 'dialog',
      'data-screenId': this.screen.id,
    });
    setData(this.element, 'zuxNode', node);
    node.setAttributeResolvedValue('_screenId', this.screen.id);
  }

  /** Rows that change get new nodes: the user goes on in what he has opened. */
  moveTo(node: ZuxNode): void {
    for (const name of ['_renderPopup', '_isClosed', '_showPopupAttributes', '_screenId']) {
      node.setAttributeResolvedValue(name, this.node.getAttribute(name));
    }
    this.node = node;
    setData(this.element, 'zuxNode', node);
  }

  show(): void {
    // It may have been closed while it waited.
    if (!openPopups.has(this)) return;
    const isNew = !this.element.isConnected;
    openLayer({
      screen: this.screen,
      box: this.element,
      opener: byId(this.request.triggerId),
      dismiss: () => this.dismiss(),
    });
    if (!isNew) {
      this.place();
      return;
    }
    this.draw();
    this.sizeObserver.observe(this.element);
    slideIn(this.element, getTextValue(this.node.getAttribute('animation')));
    setTimeout(() => onTap(this.screen, () => this.dismiss()), POPUP_NOTICED);
  }

  private isDismissable(): boolean {
    return isValueTrue(this.node.getAttribute('autoDismiss'));
  }

  /** What a tap beside it does. */
  private dismiss(): void {
    if (openPopups.has(this) && this.isDismissable()) this.close();
  }

  /** Also draws it anew in its place. */
  draw(): void {
    const { element, node } = this;
    if (!element.isConnected) return;
    // What stands where the popup's tag does tells how it is to look.
    const holder = node.element as HTMLElement;
    const { scrollTop } = element;
    const isMoving = element.classList.contains('transitioning');
    element.className = `zux-scrollable ${holder.className}`;
    element.classList.remove('popup-holder', 'zux-has-destroy');
    element.classList.toggle('transitioning', isMoving);
    element.style.cssText = holder.style.cssText;
    const drawContent = () => {
      const content = node.renderSubNodes();
      for (const old of [...element.children]) removeZuxDomNode(old as HTMLElement);
      element.append(...content);
    };
    keepTyping([element], () => renderAndStart(drawContent));
    const heading = element.querySelector('[role="heading"][id]');
    element.setAttribute('aria-labelledby', heading?.id ?? this.request.triggerId);
    this.place();
    element.scrollTop = scrollTop;
  }

  /** The same when only some of its content has come, gone or moved. */
  arrange(): void {
    arrangeChildren(this.element, this.node);
    this.place();
  }

  private get request(): ShowPopupAttributes {
    return this.node.getAttribute('_showPopupAttributes') as ShowPopupAttributes;
  }

  place(): void {
    const { alignId, align } = this.request;
    const view = this.page.querySelector('.zux-view') as HTMLElement;
    const target = byId(alignId);
    this.element.toggleAttribute('data-centred', !target);
    placePopup(this.element, view, target ?? view, align);
    // What is placed by measured sizes has its final room only now.
    for (const child of this.element.children) raise(child, 'resize');
  }

  close(): void {
    processPreDestroy(this.element);
    this.end();
  }

  /** Closes it without saving its state, which another page would get while that comes in. */
  end(): void {
    openPopups.delete(this);
    this.node.setAttributeResolvedValue('_renderPopup', false);
    this.sizeObserver.disconnect();
    processDestroy(this.element);
    closeLayer(this.element);
    this.element.classList.add('closing');
    this.screen.classList.add('closing');
    setTimeout(() => {
      this.element.remove();
      this.screen.remove();
    }, POPUP_NOTICED);
  }
}

function popupElementId(node: ZuxNode): string {
  return `${node.getId()}::popupElement`;
}

function releaseIds(popup: Element | null): void {
  for (const element of popup?.querySelectorAll('[id]') ?? []) element.removeAttribute('id');
  popup?.removeAttribute('id');
}
