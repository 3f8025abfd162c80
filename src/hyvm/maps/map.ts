/*
 * Connects the map tag of the page with the map component of the toolkit. create makes the element
 * and reads the tag and its children into the node's options and data, from which newComponent
 * then builds a map. The user's view travels through the node: create saves it from the former
 * component, and newComponent hands it to the new one, so create has to run first.
 */
import { isDesignTime, type ZuxNode, ZuxNodeChangeResult } from '../../runtime';
import type { HyvContext } from '../../toolkit';
import { getDescendentChangeAction } from '../change-below';
import type { Component, Kind } from '../component-node';
import { ComponentRenderer } from '../draw/component-renderer';
import { createDomNode } from '../draw/draw';
import { initHyvmComponent } from '../frame/resize';
import { toolkit } from '../toolkit';
import { initMapNode, prepareThematicMapDTMode, setThematicMapProperties } from './attributes';
import { createMapCallback } from './events';
import { processThematicMapChildren } from './layers';
import type { MapNode } from './map-node';
import { applyMapStyle, MAP_PROBES } from './styles';

const { NONE, REFRESH } = ZuxNodeChangeResult;

/** As long as the element stays, one map follows the page, since it knows how to get from one drawing to the next. */
export class ThematicMapRenderer extends ComponentRenderer implements Kind {
  protected readonly logNames = { source: 'hyvm.thematicMap', create: 'create', refresh: 'create' };
  readonly logName = 'thematicMap';
  readonly probes = MAP_PROBES;
  /**
   * Any change below the map that matters at all leads to a refresh, whatever finer answer the
   * shared function gives.
   */
  override readonly getDescendentChangeAction: typeof getDescendentChangeAction = (...change) =>
    getDescendentChangeAction(...change) === NONE ? NONE : REFRESH;

  constructor(private readonly applyStyle = applyMapStyle) {
    super();
  }

  /**
   * Children have no drawing of their own to update, because their tags are read together into one
   * set of data.
   */
  updateChildren(): ZuxNodeChangeResult {
    return REFRESH;
  }

  create(source: ZuxNode): HTMLElement {
    const node = source as MapNode;
    // Without this a redraw would lose the place to which the user has gone. On the first drawing
    // there is no component, and the new map gets null.
    node._view = node._componentInstance?.__getChosenView();
    const element = createDomNode(node, this);
    this.readNode(node, true);
    return element;
  }

  /** Unlike a chart, a map needs its data for each drawing, also for one of another size. */
  override init(made: HTMLElement, node: ZuxNode): void {
    initHyvmComponent((node as MapNode)._place, node, () => this.postDisplay(made, node));
  }

  newComponent(context: HyvContext, node: MapNode): Component {
    const callback = createMapCallback(node);
    const map = toolkit.HyvZuxThematicMap.newInstance(context, callback, null, node._optionsObj);
    map.__setChosenView(node._view ?? null);
    return map;
  }

  /** A map's names come with its layers. */
  protected override loadTexts(): void {}

  protected readTag(node: MapNode): void {
    initMapNode(node);
    // Neither styles nor children are processed at design time, so such a map has no data layers.
    if (isDesignTime()) {
      prepareThematicMapDTMode(node);
    } else {
      this.applyStyle(node);
      setThematicMapProperties(node);
      processThematicMapChildren(node);
    }
  }
}

export const thematicMapRenderer = new ThematicMapRenderer();
