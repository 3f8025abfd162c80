import {
  ActionEvent,
  acceptEvent,
  noteRecords,
  onTap,
  processZuxEvent,
  type ZuxNode,
  ZuxNodeChangeResult,
} from '../../runtime';
import type { DrawnNode } from '../component-node';
import { ComponentRenderer } from '../draw/component-renderer';
import { createDomNode } from '../draw/draw';
import { isDialGauge } from '../frame/node';
import { setOption } from '../options';
import { chooseFace } from '../styles/dials';
import { DefaultGaugeStyle } from '../styles/gauge-styles';
import { applyStyle } from '../styles/skin';
import { readDial, setCommonGaugeProperties } from './attributes';
import { readGaugeData } from './data';
import { getGaugeKind } from './kinds';
import { describeGauge, followKeys, isEditable } from './speak';

/** What a gauge tag does: one node is one gauge, and its value one attribute. */
export class CommonGauge extends ComponentRenderer {
  protected readonly logNames = { source: 'hyvm.gauge', create: 'create', refresh: 'refresh' };

  create(source: ZuxNode): HTMLElement {
    const node = source as DrawnNode;
    const element = createDomNode(node, getGaugeKind(node));
    if (isDialGauge(node)) {
      const face = chooseFace(...readDial(node));
      // Each face of a dial may have numbers of its own.
      for (const label of element.querySelectorAll('[class$=Label]')) {
        label.className += ` hyvm-dialGauge-background-${face}`;
      }
    }
    this.readNode(node, true);
    if (isEditable(node)) {
      // Known before it is drawn: a row around it goes by what it holds.
      element.tabIndex = 0;
    }
    return element;
  }

  override init(made: HTMLElement, node: ZuxNode): void {
    super.init(made, node);
    const element = (node as DrawnNode)._place;
    followKeys(element, node);
    onTap(element, (event) => {
      // Who sets a value in a list row doesn't want to go where the row leads.
      if ((node as DrawnNode)._optionsObj.readOnly === false) {
        event.stopPropagation();
      }
      if (acceptEvent()) {
        processZuxEvent(node, 'action', undefined, undefined, new ActionEvent());
      }
    });
  }

  protected override draw(element: HTMLElement, node: DrawnNode): void {
    super.draw(element, node);
    describeGauge(node);
  }

  updateChildren(): ZuxNodeChangeResult {
    return ZuxNodeChangeResult.REFRESH;
  }

  protected readTag(node: DrawnNode, isNew: boolean): void {
    const kind = getGaugeKind(node);
    if (isNew) {
      node._optionsObj = {
        metricLabel: { rendered: false, scaling: 'auto' },
        tickLabel: { rendered: true, scaling: 'auto' },
      };
      applyStyle(node, 'CustomGaugeStyle', DefaultGaugeStyle);
    }
    node._dataObj = readGaugeData(node, kind);
    setCommonGaugeProperties(node, isNew);
    const isReadOnly = kind.isReadOnly(node.getAttribute('readOnly'));
    setOption(node, 'readOnly', isReadOnly);
    if (!isReadOnly) {
      noteRecords(node);
    }
    kind.readOptions(node);
  }
}
