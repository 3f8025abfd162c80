import { loadFileWithAjax } from '../../core/base';
import { make } from '../../platform/dom';
import { buildRelativePath, type Renderer } from '../../runtime';

const CHARTS = '(?:area|bar|bubble|combo|horizontalBar|line|pie|scatter|spark)Chart';
const NAME = `hyvm:(${CHARTS}|ledGauge|statusMeterGauge)\\b`;
const ATTRIBUTES = `(?:[^>"']|"[^"]*"|'[^']*')*`;
const DRAWING = new RegExp(`<${NAME}(?:${ATTRIBUTES}/>|[^]*?</hyvm:\\1\\s*>)`);

/** Shows how a page writes its first chart or gauge. */
export const sourceViewer: Renderer<HTMLTextAreaElement> = {
  create(node) {
    const viewer = make('textarea', {
      id: 'viewer',
      cols: '60',
      rows: '30',
      wrap: 'off',
      readonly: '',
      style: 'width: 100%; height: 100%;',
    });
    const source = node.getAttribute('src');
    if (source) {
      const show = (text: string) => {
        viewer.value = DRAWING.exec(text)?.[0] ?? text;
      };
      loadFileWithAjax(buildRelativePath(String(source)), true, show, show);
    }
    return viewer;
  },

  init(viewer) {
    // The skin gives every field its looks a little later.
    setTimeout(() => viewer.classList.remove('ui-input-text', 'ui-body-b'), 400);
  },
};
