import { getInfoString } from '../../core/base';
import { getData, make, raise } from '../../platform/dom';
import { getTextValue, isDesignTime, onTap, type ZuxNode } from '../../runtime';
import { getOrientation } from './orientation';
import { partsOf } from './parts';

const PORTRAIT_WIDTH = '41.67%';

/** The places for the navigator and what opens and closes it. */
export function createNavigator(node: ZuxNode, navigator: HTMLElement[]): HTMLElement[] {
  const id = `${node.getId()}::navp`;
  const title =
    node.getAttribute('navigatorTitle') ??
    getInfoString('ZUXInfoBundle', 'zux_panelSplitter_NAVIGATOR_TOGGLE_BUTTON');
  const navLandscape = make(
    'div',
    { class: 'zux-panelSplitter_navLandscape zux-scrollable', role: 'navigation' },
    ...navigator,
  );
  const navPortrait = make('div', {
    id,
    class: 'zux-panelSplitter_navPortrait zux-scrollable',
    role: 'navigation',
  });
  navLandscape.style.width = readPosition(node);
  navPortrait.style.width = PORTRAIT_WIDTH;
  const screenPortrait = make('div', { class: 'zux-panelSplitter_screenPortrait' });
  const button = make('div', {
    class: 'zux-panelSplitter_button',
    role: 'button',
    tabindex: '0',
    title: getTextValue(title),
    // To own it would make it a part of the button, which has none for some screen readers.
    'aria-controls': id,
  });
  for (const toggle of [screenPortrait, button]) {
    onTap(toggle, (event) => {
      event.preventDefault();
      event.stopPropagation();
      disclose(button.closest('.zux-panelSplitter') as Element, !button.classList.contains('disclosed'));
    });
  }
  return [navLandscape, screenPortrait, button, navPortrait];
}

/** Follows the turns of the device. */
export function turnNavigators(): void {
  const orientation = getOrientation();
  for (const splitter of document.querySelectorAll('.zux-panelSplitter')) {
    if (!partsOf(splitter).button || splitter.getAttribute('data-orientation') === orientation) continue;
    splitter.setAttribute('data-orientation', orientation);
    layOut(splitter, getData(splitter, 'zuxNode') as ZuxNode);
    // Both sides have new widths.
    raise(splitter, 'resize');
  }
}

/** Puts the navigator where the splitter's orientation wants it, closed if it can be. */
export function layOut(splitter: Element, node: ZuxNode): void {
  const { content, navLandscape, button, navPortrait } = partsOf(splitter);
  if (!navLandscape || !button || !navPortrait) return;
  const isPortrait = splitter.getAttribute('data-orientation') === 'portrait';
  content.classList.toggle('zux-portrait', isPortrait);
  content.classList.toggle('zux-landscape', !isPortrait);
  setOffset(content, isPortrait ? '' : readPosition(node));
  const [from, to] = isPortrait ? [navLandscape, navPortrait] : [navPortrait, navLandscape];
  const { scrollLeft, scrollTop } = from;
  const focused = document.activeElement as HTMLElement;
  const isInNavigator = focused === button || from.contains(focused);
  to.append(...from.childNodes);
  from.style.display = 'none';
  to.style.display = 'block';
  to.scrollTo(scrollLeft, scrollTop);
  button.style.display = isPortrait ? 'block' : 'none';
  disclose(splitter, false);
  if (isInNavigator) {
    // What moves loses the focus; behind the button it can't be seen, and beside the content there is no button.
    to.tabIndex = -1;
    const beside = to.contains(focused) ? focused : to;
    (isPortrait ? button : beside).focus({ preventScroll: true });
  }
}

/** Slides the portrait navigator in over the content, or out again. */
export function disclose(splitter: Element, isDisclosed: boolean): void {
  const { content, screenPortrait, button, navPortrait } = partsOf(splitter);
  if (!screenPortrait || !button || !navPortrait) return;
  screenPortrait.style.display = isDisclosed ? 'block' : 'none';
  setOffset(navPortrait, isDisclosed ? '0px' : `-${PORTRAIT_WIDTH}`);
  setOffset(button, isDisclosed ? PORTRAIT_WIDTH : '0px');
  button.classList.toggle('disclosed', isDisclosed);
  button.setAttribute('aria-expanded', String(isDisclosed));
  navPortrait.setAttribute('aria-hidden', String(!isDisclosed));
  content.setAttribute('aria-hidden', String(isDisclosed));
  if (!isDisclosed && navPortrait.contains(document.activeElement)) {
    // The user has chosen what he goes on with.
    content.tabIndex = -1;
    content.focus({ preventScroll: true });
  }
}

/** From the side where a line of text starts. */
function setOffset(element: HTMLElement, offset: string): void {
  element.style[document.dir === 'rtl' ? 'right' : 'left'] = offset;
}

/** Where the content starts beside the navigator, which is also the navigator's width. */
function readPosition(node: ZuxNode): string {
  const position = getTextValue(node.getAttribute('position'));
  return position && !(isDesignTime() && position.startsWith('#')) ? position : '31.25%';
}
