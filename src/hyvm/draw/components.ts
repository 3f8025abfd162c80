/*
 * Picks the toolkit class by the name of the node's tag and hands it the drawing context and the
 * node's options. Charts, maps and three of the gauges also get a callback tied to the node, while
 * spark charts and LED gauges get null. Adding the component to the stage and drawing it are left
 * to the caller.
 */
import type { HyvContext } from '../../toolkit';
import type { Component, ComponentNode, DrawnNode } from '../component-node';
import { createGaugeCallback } from '../gauges/value-change';
import { createMapCallback } from '../maps/events';
import type { MapNode } from '../maps/map-node';
import { toolkit } from '../toolkit';
import { createChartCallback } from './events';

/** Makes what the node's tag stands for. */
export function newComponent(context: HyvContext, node: DrawnNode): Component {
  // The caller marks the options as taken right afterwards, so each case has to pass them on.
  const options = node._optionsObj;
  const { HyvChart, HyvDialGauge, HyvLedGauge, HyvRatingGauge, HyvSparkChart, HyvStatusMeterGauge } = toolkit;
  switch (node.getTag().getName()) {
    case 'sparkChart':
      return HyvSparkChart.newInstance(context, null, null, options);
    case 'ledGauge':
      return HyvLedGauge.newInstance(context, null, null, options);
    case 'statusMeterGauge':
      return HyvStatusMeterGauge.newInstance(context, createGaugeCallback(node), null, options);
    case 'dialGauge':
      return HyvDialGauge.newInstance(context, createGaugeCallback(node), null, options);
    case 'ratingGauge':
      return HyvRatingGauge.newInstance(context, createGaugeCallback(node), null, options);
    case 'thematicMap':
      return newMap(context, node as MapNode);
    default:
      // Takes every tag name without a case of its own, such as barChart.
      return HyvChart.newInstance(context, createChartCallback(node as ComponentNode), null, options);
  }
}

function newMap(context: HyvContext, node: MapNode): Component {
  const map = toolkit.HyvZuxThematicMap.newInstance(context, createMapCallback(node), null, node._optionsObj);
  // The node outlasts its map, so a new map takes over the view kept there.
  map.setChosenView(node._view ?? null);
  return map;
}
