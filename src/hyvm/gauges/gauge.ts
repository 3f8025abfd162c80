import { raiseAction } from '../../components/common';
import { ElementSet, make } from '../../platform/dom';
import { type Renderer, type ZuxNode, ZuxNodeChangeResult } from '../../runtime';
import { getDescendentChangeAction } from '../change-below';
import type { DrawnNode } from '../component-node';
import { initChartDomNode, releaseComponent, renderChart } from '../draw/draw';
import { logError } from '../frame/errors';
import { removeResizeCallback } from '../frame/resize';
import { loadCanvasToolkitScript, loadChartResourceBundles } from '../frame/scripts';
import { createGaugeProbes } from '../styles/gauge-probes';
import { applyGaugeStyle } from '../styles/gauge-styles';
import {
  setCommonGaugeProperties,
  setDialGaugeProperties,
  setStatusMeterGaugeProperties,
} from './attributes';
import { processGaugeChildTags } from './child-tags';
import { readGaugeData } from './data';
import { setRatingGaugeProperties } from './rating';

/** What a gauge tag does: one node is one gauge, and its value one attribute. */
export class CommonGauge implements Renderer<HTMLElement> {
  readonly getDescendentChangeAction = getDescendentChangeAction;

  create(source: ZuxNode): HTMLElement {
    const node = source as DrawnNode;
    releaseComponent(node);
    node._stylesResolved = false;
    readNode(node, 'create', true);
    return make('div', { style: 'width: 100%; height: 100%;' }, ...createGaugeProbes(node));
  }

  init(element: HTMLElement, node: ZuxNode): void {
    initChartDomNode(element, node as DrawnNode);
    new ElementSet(element).tap((event) => {
      // Who sets a value in a list row doesn't want to go where the row leads.
      if ((node as DrawnNode)._optionsObj.readOnly === false) {
        event.stopPropagation();
      }
      raiseAction(node, false);
    });
  }

  postDisplay(element: HTMLElement, node: ZuxNode): void {
    renderChart(element, node as DrawnNode);
  }

  updateChildren(): ZuxNodeChangeResult {
    return ZuxNodeChangeResult.REFRESH;
  }

  refresh(source: ZuxNode): void {
    const node = source as DrawnNode;
    const element = node.getElement();
    if (element) {
      readNode(node, 'refresh', false);
      renderChart(element, node);
    }
  }

  destroy(_element: unknown, node: ZuxNode): void {
    removeResizeCallback(node.getId());
    releaseComponent(node as DrawnNode);
  }
}

/** What goes wrong here costs this gauge only. */
function readNode(node: DrawnNode, method: string, isNew: boolean): void {
  const name = node.getTag().getName();
  try {
    if (isNew) {
      loadCanvasToolkitScript();
      loadChartResourceBundles();
      applyGaugeStyle(node);
    }
    node._dataObj = readGaugeData(node);
    setCommonGaugeProperties(node, isNew);
    if (name === 'ratingGauge') {
      setRatingGaugeProperties(node);
    } else {
      if (name === 'statusMeterGauge') {
        setStatusMeterGaugeProperties(node);
      } else if (name === 'dialGauge') {
        setDialGaugeProperties(node);
      }
      processGaugeChildTags(node);
    }
    node._dataDirty = false;
  } catch (error) {
    node._dataDirty = true;
    logError('hyvm.gauge', method, error);
  }
}
