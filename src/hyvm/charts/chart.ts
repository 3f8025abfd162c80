import {
  hasCollection,
  hasOwnRows,
  isDesignTime,
  isWaitingForAllRows,
  lacksRows,
  type Renderer,
  updateRows,
  visitRows,
  type ZuxNode,
  ZuxNodeChangeResult,
  type ZuxTag,
} from '../../runtime';
import type { HyvContext } from '../../toolkit';
import type { ChartType } from '../../toolkit/charts/records';
import type { Component, ComponentNode, DrawnNode, Kind, Probes } from '../component-node';
import { HYVM_NAMESPACE } from '../constants';
import { ComponentRenderer } from '../draw/component-renderer';
import { createDomNode } from '../draw/draw';
import { createChartCallback } from '../draw/events';
import { setOption } from '../options';
import { CHART_PROBES } from '../styles/chart-probes';
import { toolkit } from '../toolkit';
import { setCommonChartProperties } from './attributes';
import { setPieProperties } from './pie';
import { initData, processSimpleChildTags, readRows } from './read-data';

const { NONE, REFRESH, REPLACE } = ZuxNodeChangeResult;
const FACETS = ['dataStamp', 'seriesStamp'];
const PIE_PARTS = ['legend', 'pieValueFormat', 'sliceLabel'];
const PARTS = ['legend', 'xAxis', 'yAxis', 'y2Axis', 'xFormat', 'yFormat', 'y2Format', 'zFormat'];

/** What a chart tag does: its rows become the data of a drawing. */
export class CommonChart extends ComponentRenderer implements Kind {
  protected readonly logNames = {
    source: 'hyvm.chart',
    create: 'createCommonChart',
    refresh: 'refreshChart',
  };
  readonly probes: Probes = CHART_PROBES;

  constructor(readonly _chartType: ChartType) {
    super();
  }

  createChildrenNodes(node: ZuxNode): boolean {
    if (node.isAttributeDefined('value') && !isDesignTime() && hasCollection(node)) {
      if (isWaitingForAllRows(node)) {
        return true;
      }
      updateRows(node, FACETS, null);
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
    const element = createDomNode(node, this);
    node._optionsObj = {};
    this.readNode(node, true);
    return element;
  }

  newComponent(context: HyvContext, node: DrawnNode): Component {
    const callback = createChartCallback(node as ComponentNode);
    const chart = toolkit.HyvChart.newInstance(context, callback, null, node._optionsObj);
    node._chosenVisibility ??= chart.__chosenVisibility;
    chart.__chosenVisibility = node._chosenVisibility;
    return chart;
  }

  updateChildren(
    ...[node, change]: Parameters<NonNullable<Renderer['updateChildren']>>
  ): ZuxNodeChangeResult {
    const isValue = change.hasChanged('value');
    const isOther = isValue && hasOwnRows(node, CommonChart.prototype);
    if (isOther || change.hasChanged('inlineStyle') || change.hasChanged('data')) {
      return REPLACE;
    }
    if (isValue) {
      updateRows(node, FACETS, change.getCollectionChange('value'), 'all');
      if (lacksRows(node) && change.getSize() === 1) {
        // They bring the next drawing.
        return NONE;
      }
    }
    if (isValue || change.hasChanged('timeAxisType')) {
      // Only on a time axis groups are read as dates.
      (node as ComponentNode)._dataDirty = true;
    }
    return REFRESH;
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
