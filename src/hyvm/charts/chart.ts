import { make } from '../../platform/dom';
import {
  createRows,
  hasCollection,
  isDesignTime,
  isWaitingForRows,
  keepsFormerRows,
  type Renderer,
  visitRows,
  type ZuxNode,
  ZuxNodeChangeResult,
  type ZuxTag,
} from '../../runtime';
import type { ChartType } from '../../toolkit/charts/records';
import { getDescendentChangeAction } from '../change-below';
import { type ComponentNode, setOption } from '../component-node';
import { HYVM_NAMESPACE } from '../constants';
import { initChartDomNode, releaseComponent, renderChart } from '../draw/draw';
import { logError } from '../frame/errors';
import { removeResizeCallback } from '../frame/resize';
import { loadCanvasToolkitScript, loadChartResourceBundles } from '../frame/scripts';
import { createChartProbes } from '../styles/style-sheet';
import { setCommonChartProperties } from './attributes';
import { setPieProperties } from './pie';
import { initData, processSimpleChildTags, readRows } from './read-data';

const { NONE, REFRESH, REPLACE } = ZuxNodeChangeResult;
const FACETS = ['dataStamp', 'seriesStamp'];
const PIE_PARTS = ['legend', 'pieValueFormat', 'sliceLabel'];
const PARTS = ['legend', 'xAxis', 'yAxis', 'y2Axis', 'xFormat', 'yFormat', 'y2Format', 'zFormat'];

/** What a chart tag does: its rows become the data of a drawing. */
export class CommonChart implements Renderer<HTMLElement> {
  readonly getDescendentChangeAction = getDescendentChangeAction;

  constructor(readonly _chartType: ChartType) {}

  createChildrenNodes(node: ZuxNode): boolean {
    if (node.isAttributeDefined('value') && !isDesignTime() && hasCollection(node)) {
      if (isWaitingForRows(node)) {
        return true;
      }
      createRows(node, FACETS);
    }
    for (const tag of this.findParts(node.getTag())) {
      const part = tag.buildZuxNode(node, null);
      if (part) {
        node.addChild(part);
      }
    }
    return true;
  }

  protected findParts(tag: ZuxTag): ZuxTag[] {
    const names = this._chartType === 'pie' ? PIE_PARTS : PARTS;
    return names.flatMap((name) => tag.getChildren(HYVM_NAMESPACE, name).slice(0, 1));
  }

  visitChildren(...[node, context, callback]: Parameters<NonNullable<Renderer['visitChildren']>>): boolean {
    return (
      node.visitStampedChildren(null, null, null, context, callback) ||
      (node.isAttributeDefined('value') && !isDesignTime() && visitRows(node, FACETS, context, callback))
    );
  }

  create(source: ZuxNode): HTMLElement {
    const node = source as ComponentNode;
    const element = make('div', { style: 'width: 100%; height: 100%;' }, ...this.createProbes());
    releaseComponent(node);
    node._dataDirty = true;
    node._stylesResolved = false;
    this.readNode(node, 'createCommonChart', true);
    return element;
  }

  protected createProbes(): HTMLElement[] {
    return createChartProbes();
  }

  init(element: HTMLElement, node: ZuxNode): void {
    initChartDomNode(element, node as ComponentNode);
  }

  postDisplay(element: HTMLElement, node: ZuxNode): void {
    renderChart(element, node as ComponentNode);
  }

  updateChildren(
    ...[node, change]: Parameters<NonNullable<Renderer['updateChildren']>>
  ): ZuxNodeChangeResult {
    if (change.hasChanged('inlineStyle') || change.hasChanged('data')) {
      return REPLACE;
    }
    if (change.hasChanged('value') || node.isOutdated) {
      if (!hasCollection(node)) {
        return REPLACE;
      }
      if (keepsFormerRows(node)) {
        return change.getSize() > 1 ? REFRESH : NONE;
      }
      createRows(node, FACETS);
      (node as ComponentNode)._dataDirty = true;
    }
    return REFRESH;
  }

  refresh(source: ZuxNode): void {
    const node = source as ComponentNode;
    const element = node.getElement();
    if (element) {
      this.readNode(node, 'refreshChart', false);
      renderChart(element, node);
    }
  }

  destroy(_element: unknown, node: ZuxNode): void {
    removeResizeCallback(node.getId());
    releaseComponent(node as ComponentNode);
  }

  /** What goes wrong here costs this chart only. */
  private readNode(node: ComponentNode, method: string, isNew: boolean): void {
    try {
      if (isNew) {
        loadCanvasToolkitScript();
        loadChartResourceBundles();
        node._optionsObj = {};
      }
      this.readTag(node, isNew);
      node._dataDirty = false;
    } catch (error) {
      node._dataDirty = true;
      logError('hyvm.chart', method, error);
    }
  }

  protected readTag(node: ComponentNode, isNew: boolean): void {
    const isDataNew = node._dataDirty;
    if (isDataNew) {
      initData(node);
    }
    setCommonChartProperties(node, isNew);
    setOption(node, 'chart.type', this._chartType);
    if (this._chartType === 'pie') {
      setPieProperties(node);
    }
    if (isDataNew) {
      readRows(node, this._chartType);
    }
    processSimpleChildTags(node);
  }
}
