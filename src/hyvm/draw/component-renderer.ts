import type { Renderer, ZuxNode } from '../../runtime';
import type { ZuxAttributeChange } from '../../runtime/update/changes';
import { getDescendentChangeAction } from '../change-below';
import type { DrawnNode } from '../component-node';
import { logError } from '../frame/errors';
import { heedChanges, initHyvmComponent, removeResizeCallback } from '../frame/resize';
import { isSvgAvailable, loadCanvasToolkitScript, loadChartResourceBundles } from '../frame/scripts';
import { isSameData } from '../frame/values';
import { isOptionsDirty } from '../options';
import { addSvg, measure, releaseComponent, renderChart } from './draw';
import { drawAfterChange, drawInTurn, endTurn } from './turns';

/** What charts, gauges and maps do alike: as long as the element stays, one component follows what the tag says. */
export abstract class ComponentRenderer implements Renderer<HTMLElement> {
  /** The names of its steps in the log. */
  protected abstract readonly logNames: { source: string; create: string; refresh: string };
  readonly getDescendentChangeAction: typeof getDescendentChangeAction = getDescendentChangeAction;

  init(element: HTMLElement, source: ZuxNode): void {
    const node = source as DrawnNode;
    if (!node._dataDirty && isSvgAvailable()) {
      // Before the first of several beside each other is drawn.
      addSvg(element, node);
    }
    const resize = () => {
      if (!isSvgAvailable()) {
        // A canvas keeps the size that it was made with.
        renderChart(element, node);
      } else if (node._componentInstance) {
        const { width, height } = measure(element, node);
        node._componentInstance.render(null, width, height);
      }
    };
    initHyvmComponent(element, node, () => drawInTurn(element, node, endTurn(node) ?? resize));
  }

  postDisplay(element: HTMLElement, source: ZuxNode): void {
    const node = source as DrawnNode;
    // All that are new are measured with the first one.
    heedChanges();
    drawInTurn(element, node, () => this.draw(element, node));
  }

  protected draw(element: HTMLElement, node: DrawnNode): void {
    renderChart(element, node);
  }

  refresh(source: ZuxNode, change: ZuxAttributeChange, changes: unknown): void {
    if (change.hasChanged('inlineStyle') || change.hasChanged('styleClass')) {
      // Only a new element is styled as its tag says.
      source.rerenderNode();
      return;
    }
    const node = source as DrawnNode;
    node._dataDirty ||= changes !== null;
    const element = node.getElement();
    if (element) {
      this.readNode(node, false);
      if (!isShown(node)) {
        drawAfterChange(element, node, () => this.draw(element, node));
      }
    }
  }

  destroy(_element: unknown, node: ZuxNode): void {
    removeResizeCallback(node.getId());
    releaseComponent(node as DrawnNode);
  }

  /** What goes wrong here costs this component only. */
  protected readNode(node: DrawnNode, isNew: boolean): void {
    try {
      if (isNew) {
        loadCanvasToolkitScript();
        this.loadTexts();
      }
      this.readTag(node, isNew);
      node._dataDirty = false;
    } catch (error) {
      node._dataDirty = true;
      const { source, create, refresh } = this.logNames;
      logError(source, isNew ? create : refresh, error);
    }
  }

  protected loadTexts(): void {
    loadChartResourceBundles();
  }

  protected abstract readTag(node: DrawnNode, isNew: boolean): void;
}

/**
 * The model often sends what it has sent before. Data that weren't read anew may have changed in their place, and times
 * are written in the phone's zone, which may be another one by now.
 */
function isShown(node: DrawnNode): boolean {
  const { _shownData: shown, _dataObj: data } = node;
  const hasTimes = (node.getAttribute('timeAxisType') || 'disabled') !== 'disabled';
  return !hasTimes && !node._dataDirty && !isOptionsDirty(node) && shown !== data && isSameData(shown, data);
}
