import { perf } from '../../core';
import { Framework, level } from '../../core/base';
import { make } from '../../platform/dom';
import type { HyvContext } from '../../toolkit';
import type { Component, DrawnNode, Kind } from '../component-node';
import { logError } from '../frame/errors';
import { getChartStageId } from '../frame/node';
import { isSvgAvailable } from '../frame/scripts';
import { getComponentHeight, getComponentWidth, getDrawnHeight } from '../frame/size';
import { isOptionsDirty, setOptionsDirty } from '../options';
import { setCssBasedProperties } from '../styles/style-sheet';
import { toolkit } from '../toolkit';
import { drawInTurn, endTurn } from './turns';

const SURFACE = ':scope > svg, :scope > canvas';

/** A new element gets a new component, once its options and its data have been read. */
export function createDomNode(node: DrawnNode, kind: Kind): HTMLElement {
  releaseComponent(node);
  Object.assign(node, { _kind: kind, _dataDirty: true, _stylesResolved: false });
  const probes = Object.keys(kind.probes).map((name) => make('div', { class: name, style: 'display:none;' }));
  return make('div', { style: 'width: 100%; height: 100%;' }, ...probes);
}

/** A table's columns are as wide as what is in them: what is drawn on has to be there when they are measured. */
export function addSvg(element: HTMLElement, node: DrawnNode): SVGSVGElement {
  const former = element.querySelector<SVGSVGElement>(':scope > svg');
  return former ?? element.appendChild(toolkit.HyvSvgUtils.createSvgDocument(getChartStageId(node)));
}

/** Draws the chart at the size of its element. Without complete data the former drawing stays, or the room for it. */
export function renderChart(element: HTMLElement, node: DrawnNode): void {
  if (node._dataDirty) {
    if (element.isConnected) {
      getComponentHeight(element, node);
    }
    return;
  }
  const { logName = 'chart' } = node._kind;
  const method = `render${logName[0].toUpperCase()}${logName.slice(1)}`;
  const target = element.isConnected ? element : createCopy(element);
  perf.start(`hyvm.${method}`, node.getTag().getName());
  try {
    if (target !== element || !node._stylesResolved) {
      setCssBasedProperties(target, node);
    }
    if (isSvgAvailable()) {
      addSvg(target, node);
    }
    const { width, height } = measure(target, node);
    if (!isSvgAvailable()) {
      dropComponent(target, node);
    }
    const component = node._componentInstance ?? createComponent(target, node, width, height);
    if (isOptionsDirty(node)) {
      component.setOptions(node._optionsObj);
      setOptionsDirty(node, false);
    }
    // That of the page's data counts until the user selects something.
    const selection = node._selection && { selection: node._selection };
    component.render({ ...node._dataObj, ...selection }, width, height);
    node._shownData = node._dataObj;
  } catch (error) {
    logError(`hyvm.${logName}`, method, error);
    dropComponent(target, node);
  } finally {
    if (target !== element) {
      element.prepend(...target.querySelectorAll(SURFACE));
      element.style.height = target.style.height;
      target.remove();
    }
    perf.stop(`hyvm.${method}`, node.getTag().getName());
  }
}

/** What stands outside the document has no size and no style, so that a copy lends it these. */
function createCopy(element: HTMLElement): HTMLElement {
  Framework.logp(level.INFO, 'hyvm.chart', 'renderChart', 'Rendering chart on a disconnected DOM node.');
  const surfaces = element.querySelectorAll(SURFACE);
  for (const surface of surfaces) {
    surface.remove();
  }
  const copy = element.cloneNode(true) as HTMLElement;
  copy.id = `${element.id}_temp`;
  Object.assign(copy.style, { position: 'absolute', left: '-1000px', top: '-1000px' });
  copy.append(...surfaces);
  document.body.append(copy);
  return copy;
}

export function measure(element: HTMLElement, node: DrawnNode): { width: number; height: number } {
  const height = getDrawnHeight(element, node);
  return { width: getComponentWidth(element, node), height };
}

function createComponent(target: HTMLElement, node: DrawnNode, width: number, height: number): Component {
  let context: HyvContext;
  if (isSvgAvailable()) {
    context = new toolkit.HyvSvgContext(addSvg(target, node));
  } else {
    const canvas = toolkit.HyvCanvasUtils.createCanvasDocument(width, height, getChartStageId(node));
    target.append(canvas);
    context = new toolkit.HyvCanvasContext(canvas);
  }
  const component = node._kind.newComponent(context, node);
  context.getStage().addChild(component);
  // Texts have another size in a font that has come since.
  const drawAnew = () => {
    const element = node.getElement();
    if (element) {
      drawInTurn(element, node, endTurn(node) ?? (() => renderChart(element, node)));
    }
  };
  document.fonts.addEventListener('loadingdone', drawAnew);
  context.__onRelease(() => document.fonts.removeEventListener('loadingdone', drawAnew));
  node._componentInstance = component;
  setOptionsDirty(node, false);
  return component;
}

function dropComponent(element: HTMLElement, node: DrawnNode): void {
  releaseComponent(node);
  for (const surface of element.querySelectorAll(SURFACE)) {
    surface.remove();
  }
}

/** Ends what the component still does; its drawing stays, since the page that goes is still in sight. */
export function releaseComponent(node: DrawnNode): void {
  endTurn(node);
  node._componentInstance?.getContext().release();
  node._componentInstance = null;
  node._shownData = null;
}
