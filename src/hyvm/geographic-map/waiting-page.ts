import { getInfoString } from '../../core/base';
import { make } from '../../platform/dom';
import { onTap } from '../../runtime';

const PAGE = 'hyvm-geographicMap-loadPage';
const getText = (name: string) => String(getInfoString('ZUXInfoBundle', `hyvm_geographicMap_${name}`));

export function showLoadingPage(root: HTMLElement): void {
  showPage(root, make('div', null, getText('LOADING_API')));
}

export function showFailedPage(root: HTMLElement, reload: () => void): void {
  const button = make(
    'div',
    { tabindex: '0', role: 'button', class: 'zux-node zux-commandButton' },
    make('label', { class: 'zux-commandButton-label' }, getText('RELOAD_BUTTON_LABEL')),
  );
  onTap(button, (event) => {
    event.preventDefault();
    // The map itself takes taps for its action.
    event.stopPropagation();
    reload();
  });
  showPage(root, make('div', null, getText('FAILED_LOAD_API')), button);
}

export function removePages(root: HTMLElement): void {
  for (const page of root.querySelectorAll(`:scope > .${PAGE}`)) {
    page.remove();
  }
}

function showPage(root: HTMLElement, ...content: HTMLElement[]): void {
  removePages(root);
  root.append(make('div', { class: PAGE }, make('div', null, ...content)));
}
