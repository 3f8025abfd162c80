import { getUnconvertedValue, isDesignTime, isValueTrue } from '../../runtime';
import type { DrawnNode } from '../component-node';
import { processPercetageAttribute, readText } from '../frame/values';

/** What the gauge shows, read anew for each drawing. */
export function readGaugeData(
  node: DrawnNode,
  { maxValue, sample }: { maxValue: number; sample: number },
): Record<string, unknown> {
  const data: Record<string, unknown> = {
    value: readValue(node, isDesignTime() ? sample : 65),
    minValue: readLimit(node, 'minValue', 0),
    maxValue: readLimit(node, 'maxValue', maxValue),
    changed: isValueTrue(node.getAttribute('changed')),
  };
  if (node.isAttributeDefined('size')) {
    data.size = processPercetageAttribute(node.getAttribute('size'));
  }
  if (node.isAttributeDefined('shortDesc')) {
    data.tooltip = readText(node, 'shortDesc');
  }
  if (node.isAttributeDefined('rotation')) {
    data.rotation = node.getAttribute('rotation');
  }
  return data;
}

/** Nothing yet is 0, which the user may change. What is no number is no value: the gauge says that it is empty. */
function readValue(node: DrawnNode, sample: number): number | null {
  const value = node.isAttributeDefined('value') ? readNumber(node) : sample;
  return Number.isFinite(value) ? value : isDesignTime() ? sample : null;
}

/** As its converter rounds it. That of a date may show a part of it, as the hour. */
function readNumber(node: DrawnNode): number {
  const round = node.converter?.round;
  return round ? round(Number(getUnconvertedValue(node))) : Number(node.getAttribute('value'));
}

function readLimit(node: DrawnNode, name: string, otherwise: number): number {
  const limit = Number.parseFloat(String(node.getAttribute(name)));
  return Number.isFinite(limit) ? limit : otherwise;
}
