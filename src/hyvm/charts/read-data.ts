import { perf } from '../../core';
import { isDesignTime, type StampKey, walkRows, type ZuxNode } from '../../runtime';
import type { ChartData, ChartType } from '../../toolkit/charts/records';
import type { ComponentNode, DataObject } from '../component-node';
import { readDataObject } from '../frame/data-object';
import { NodeNotReadyToRenderException } from '../frame/errors';
import type { OptionPath } from '../options';
import { processAttributeGroup } from './attribute-groups';
import { type AxisName, processAxisNode, takeConverter } from './axes';
import { applyMarkersToModel, processMarker } from './items';
import { isHidden, processLegendNode } from './legend';
import { addSlice, processSliceLabel } from './pie';
import { getSampleData } from './samples';
import { processSeriesStyle } from './series';

const STYLED = ['area', 'bar', 'combo', 'horizontalBar', 'line'];

/** An empty data object, or a copy of the one that the model brings. */
export function initData(node: ComponentNode): void {
  const data = readDataObject<ChartData>(node);
  const { series, groups, legend } = data;
  node._dataObj = { ...data, series: series ?? [], groups: groups ?? [], legend: legend ?? {} } as DataObject;
  node._attributeGroups = [];
  node._markers = [];
  node._rowKeyCache = new Map();
}

/** Reads the rows' data items; one that has no values yet ends it with an exception. */
export function readRows(node: ComponentNode, type: ChartType): void {
  if (isDesignTime()) {
    Object.assign(node._dataObj, getSampleData(type));
    return;
  }
  const block = type === 'pie' ? 'hyvm.processPieChildTags' : 'hyvm.processChildTags';
  const isFree = type === 'bubble' || type === 'scatter';
  perf.start(block, node.getTag().getName());
  try {
    if (type === 'pie') {
      node._dataObj.groups.push('');
      forEachStamped(node, 'dataStamp', (item, key) => addSlice(node, item, key));
      return;
    }
    forEachStamped(node, 'dataStamp', (item, key) => {
      const marker = processMarker(node, item, key);
      getReady(item.getChildren()).forEach((group, position) => {
        processAttributeGroup(node, marker, group, position);
      });
    });
    applyMarkersToModel(node, isFree);
    if (STYLED.includes(type)) {
      forEachStamped(node, 'seriesStamp', (style) => {
        if (style.getTag().getName() === 'seriesStyle') {
          processSeriesStyle(node, style);
        }
      });
    }
  } finally {
    perf.stop(block, node.getTag().getName());
  }
}

export function forEachStamped(
  node: ZuxNode,
  facet: string,
  step: (child: ZuxNode, key: StampKey) => void,
): void {
  if (node.isAttributeDefined('value')) {
    walkRows(node, (key) => {
      for (const child of getReady(node.getChildren(facet, key))) {
        step(child, key);
      }
    });
  }
}

/** The children that are to be shown. */
export function getReady(children: ZuxNode[]): ZuxNode[] {
  const shown = children.filter((child) => !isHidden(child));
  if (!shown.every((child) => child.isRendered())) {
    throw new NodeNotReadyToRenderException();
  }
  return shown;
}

const FORMATS: Record<string, OptionPath | undefined> = {
  xFormat: 'styleDefaults.x1Format.converter',
  yFormat: 'styleDefaults.y1Format.converter',
  y2Format: 'styleDefaults.y2Format.converter',
  zFormat: 'styleDefaults.zFormat.converter',
  pieValueFormat: 'styleDefaults.pieValueFormat.converter',
};

/** The legend, the axes and the formats; the node has one child of each name at most. */
export function processSimpleChildTags(node: ComponentNode): void {
  for (const child of node.getChildren()) {
    const name = child.getTag().getName();
    const format = FORMATS[name];
    if (name === 'legend') {
      processLegendNode(node, child);
    } else if (name === 'sliceLabel') {
      processSliceLabel(node, child);
    } else if (format) {
      takeConverter(node, child, format);
    } else {
      processAxisNode(node, child, name as AxisName);
    }
  }
}
