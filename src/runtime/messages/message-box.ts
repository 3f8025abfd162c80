import { getInfoString } from '../../core/base';
import { getData, listen, make, setData } from '../../platform/dom';
import { closeLayer, openLayer } from '../display/layers';
import { bodyPage } from '../display/page-container';
import { getField } from '../drafts/field';
import { openInPause } from '../drafts/typing-pause';
import { focusStop } from '../gestures/focus-place';
import { hasTouch } from '../gestures/input-events';
import { noteMessage } from '../gestures/second-tap';
import { onTap } from '../gestures/tap';
import { isAnswerDue } from '../indicator/answer-due';
import { isValidating } from '../validation/validating';
import { severityNamed } from './severity';

declare module '../../platform/dom/element-data' {
  interface ElementData {
    messageBox: MessageBox;
  }
}

const CONTENT = 'zux-messages-content';
const textOf = (key: string) => getInfoString(qiv.vq.resource.QIVInfoBundleName, key) ?? '';

/** Tells the user something. All messages until the next OK stand in one box. */
export function addMessage(severity: string, summary: string, detail?: string | null): void {
  let box = findBox();
  if (!box) {
    box = new MessageBox();
    box.create();
  }
  box.show();
  box.addItem(severity, summary, detail);
}

/** Leads the user to what the messages are about, once he has read them. The first one to ask for that counts. */
export function followMessages(find: () => HTMLElement | null): void {
  const box = findBox();
  if (box) {
    box.findNext ??= find;
  }
}

/** Shows what has been said during a validation, which tells all at once. */
export function showGathered(): void {
  findBox()?.show();
}

function findBox(): MessageBox | undefined {
  const element = document.querySelector('.messageBox');
  return element ? getData(element, 'messageBox') : undefined;
}

/** Takes back what the user hasn't read yet, and needn't any more. */
export function withdrawUnread(text: string): void {
  findBox()?.withdraw(text);
}

/** What the user has been told since the last OK. */
export function shownTexts(): (string | null)[] {
  return [...document.querySelectorAll('.zux-messages-text')].map(({ textContent }) => textContent);
}

class MessageBox {
  messageBoxElement = make('div', { class: 'messageBox zux-scrollable' });
  screen = make('div', { class: 'transparentScreen messageBoxScreen' });
  contentElement = make('div', { class: 'messageBoxContent', role: 'list', id: CONTENT });
  button = make('div', {
    class: 'zux-messages-btn zux-commandButton',
    role: 'button',
    tabindex: '0',
    // Who is led here at once may hear nothing else.
    'aria-describedby': CONTENT,
  });
  findNext?: () => HTMLElement | null;
  /** The rank that the title shows. */
  headerValue?: number;

  create(): HTMLElement {
    // The texts are read out with the title.
    const attributes = { class: 'messageBoxContainer', role: 'alertdialog', 'aria-describedby': CONTENT };
    const container = make('div', attributes, this.contentElement);
    this.getHeader();
    this.addFooter(container);
    this.messageBoxElement.append(container);
    this.messageBoxElement.style.display = 'none';
    setData(this.messageBoxElement, 'messageBox', this);
    onTap(this.messageBoxElement, '.messageBoxContainer .zux-messages-btn', (event) => {
      event.preventDefault();
      event.stopPropagation();
      // The click that a mouse makes of this press still meets the button.
      setTimeout(() => this.hide());
    });
    return this.messageBoxElement;
  }

  getHeader(): HTMLElement {
    const existing = this.contentElement.previousElementSibling;
    if (existing) {
      return existing as HTMLElement;
    }
    const header = make('div', { class: 'zux-messages-header' });
    this.contentElement.before(header);
    return header;
  }

  /** A less severe message leaves the title as it is. */
  setHeaderLabel(severity: string): void {
    const { rank, titleKey } = severityNamed(severity);
    if (this.headerValue === undefined || rank < this.headerValue) {
      this.headerValue = rank;
      const text = textOf(titleKey);
      const attributes = { class: 'zux-messages-header-text', role: 'heading', 'aria-level': '1' };
      this.getHeader().replaceChildren(make('div', attributes, text));
      this.contentElement.parentElement?.setAttribute('aria-label', text);
    }
  }

  addItem(severity: string, summary: string, detail?: string | null): void {
    this.setHeaderLabel(severity);
    const { style } = severityNamed(severity);
    const name = `zux-messages-text zux-messages-text-${style} zux-messages-${style}`;
    const text = make('div', { class: name }, String(summary));
    if (detail) {
      text.append(make('br'), detail);
    }
    const icon = make('div', { class: `zux-messages-icon zux-messages-icon-${style}` });
    this.contentElement.append(make('div', { class: 'zux-messages-item', role: 'listitem' }, text, icon));
    this.markEnds();
  }

  private markEnds(): void {
    const texts = this.contentElement.querySelectorAll('.zux-messages-text');
    for (const [i, { classList }] of texts.entries()) {
      classList.toggle('zux-messages-first', i === 0);
      classList.toggle('zux-messages-last', i === texts.length - 1);
    }
  }

  /** Without any message left it doesn't open. */
  withdraw(text: string): void {
    const { messageBoxElement: box, contentElement } = this;
    if (box.style.display === 'none') {
      const texts = [...contentElement.querySelectorAll('.zux-messages-text')];
      texts.find(({ textContent }) => textContent === text)?.parentElement?.remove();
      this.markEnds();
      if (contentElement.childElementCount === 0) {
        box.remove();
      }
    }
  }

  addFooter(container: HTMLElement): void {
    const label = make('div', { class: 'zux-messages-btn-label zux-commandButton-label' });
    label.textContent = textOf('LBL_OK_DISPLAY_STR');
    const { button } = this;
    button.append(label);
    const press = (isPressed: boolean) => () => button.classList.toggle('zux-selected', isPressed);
    listen(button, hasTouch() ? 'touchstart' : 'mousedown', press(true));
    listen(button, hasTouch() ? 'touchend' : 'mouseup', press(false));
    listen(button, 'mouseout', press(false));
    container.append(make('div', { class: 'zux-messages-footer' }, button));
  }

  /** Until it may open, it gathers its messages unseen. */
  show(): void {
    if (!this.messageBoxElement.isConnected) {
      bodyPage().append(this.messageBoxElement);
    }
    openInPause(() => this.open());
  }

  private open(): void {
    const { messageBoxElement: box, screen } = this;
    if (!box.isConnected || isValidating()) {
      return;
    }
    box.style.display = '';
    // An answer is closed by the next Enter. One that comes unasked takes none that was meant for the page.
    const dialog = isAnswerDue() ? this.button : (this.contentElement.parentElement as HTMLElement);
    openLayer({ screen, box, dialog, dismiss: () => this.hide() });
    noteMessage(box);
  }

  hide(): void {
    closeLayer(this.messageBoxElement);
    this.messageBoxElement.remove();
    this.screen.remove();
    // Who was typing goes on with that first.
    if (!getField()?.isDraft) {
      const next = this.findNext?.() ?? null;
      // Who points doesn't get the focus where the keyboard would open, but sees the field, unless he is in another one.
      if (focusStop(next) || !getField()) {
        next?.closest('.zux-node')?.scrollIntoView({ block: 'nearest' });
      }
    }
  }
}
