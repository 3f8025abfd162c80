import { tokenSubsitution } from '../../core';
import { type Result, resultOf } from '../../platform/dom';
import type { VisitContext } from '../tree/visit-context';
import { getTarget, writeAttribute } from '../tree/write-attribute';
import { getTextValue } from '../util/values';
import { ValueChangeEvent } from './event-objects';
import type { ComponentAction } from './process-event';

/** Turns what the user has typed into the model's kind of value; null when it can't be read. */
export function readInput(action: Omit<ComponentAction, 'former'>): ComponentAction | null {
  const { node, name, value, event } = action;
  // Components store the new value on the node before they tell of it.
  const former = event instanceof ValueChangeEvent ? event.oldValue : name && node.attr.get(name);
  const converter = converterOf(action);
  const object = converter ? converter.getAsObject(value, getTextValue(node.getAttribute('label'))) : value;
  return converter?.failed ? null : { ...action, value: object, former };
}

/** Writes the changed attribute. The node goes on showing the value as text. */
export function writeInput(action: ComponentAction, context: VisitContext): Result {
  const { node, name, value, former } = action;
  if (!name) {
    return resultOf(undefined);
  }
  const target = getTarget(node, name);
  const written = writeAttribute(node, name, value, {
    former,
    target: target && context._map ? tokenSubsitution(target, context._map) : target,
  });
  const converter = converterOf(action);
  if (converter && written.state() !== 'rejected') {
    node.setAttributeResolvedValue(name, converter.getAsString(value));
  }
  return written;
}

function converterOf({ node, type, name }: Pick<ComponentAction, 'node' | 'type' | 'name'>) {
  return type === 'valueChange' && name === 'value' ? node.getConverter() : null;
}
