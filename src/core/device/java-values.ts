import { asDate, isNull } from '../../core';

type Fields = Record<string, unknown>;

/** What Java hands to a service, with its nulls and dates as the service knows them. */
export function fromJava(value: unknown): unknown {
  if (isNull(value)) {
    return null;
  }
  if (Array.isArray(value)) {
    return value.map(fromJava);
  }
  if (typeof value !== 'object') {
    return value;
  }
  return asDate(value) ?? copyFields(value as Fields, fromJava);
}

/** Some web views keep a position's values in its class: on the way to Java nothing of it would be left. */
export function copyPosition(position: unknown): unknown {
  const hasFields = position && typeof position === 'object' && !(position instanceof Date);
  return hasFields ? copyFields(position as Fields, copyPosition) : position;
}

function copyFields(fields: Fields, copy: (value: unknown) => unknown): Fields {
  const copies: Fields = {};
  for (const name in fields) {
    if (typeof fields[name] !== 'function') {
      copies[name] = copy(fields[name]);
    }
  }
  return copies;
}
