import { findPart, listen, make } from '../../platform/dom';
import { getTextValue, type Renderer } from '../../runtime';
import { findAround } from './controllers';

/** The content of one row, which fills its place when it is a single thing. */
export const carouselItem: Renderer<HTMLElement> = {
  create(node) {
    const read = (name: string) => getTextValue(node.getAttribute(name));
    return make('div', { title: read('shortDesc'), 'data-zuxText': read('text') }, ...node.renderSubNodes());
  },

  init(made) {
    const item = findPart(made, '[data-zuxText]') ?? made;
    const content = onlyChildOf(item);
    if (content) {
      stretch(content);
    }
    const carousel = findAround(made);
    if (carousel) {
      // The overlay lies over it while it is a neighbour.
      made.nextElementSibling?.setAttribute('title', item.title);
      carousel.showText();
    }
  },
};

/** Links without a text of their own begin with an empty one. */
function onlyChildOf(element: Element): HTMLElement | null {
  const [child, ...others] = [...element.childNodes].filter((node) => !isEmptyText(node));
  return others.length === 0 && child instanceof HTMLElement ? child : null;
}

const isEmptyText = (node: Node) => node instanceof Text && node.data === '';

function stretch(content: HTMLElement): void {
  if (content.matches('img, iframe')) {
    fill(content);
  } else if (content instanceof HTMLAnchorElement) {
    fill(content);
    if (content.getAttribute('href') === '') {
      content.removeAttribute('href');
      listen(content, 'click', (event) => event.preventDefault());
    }
    const inner = onlyChildOf(content);
    if (inner?.matches('img, iframe')) {
      fill(inner);
    } else if (inner) {
      cover(inner);
    }
  } else {
    cover(content);
  }
}

const fill = ({ style }: HTMLElement) => Object.assign(style, { width: '100%', height: '100%' });
const cover = ({ style }: HTMLElement) =>
  Object.assign(style, { position: 'absolute', top: '0px', left: '0px', right: '0px', bottom: '0px' });
