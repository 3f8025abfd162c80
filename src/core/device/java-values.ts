import { isNull, TYPE_PROPERTY } from '../../core';

const DATE = 'java.util.Date';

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
  const fields = value as Fields;
  return fields[TYPE_PROPERTY] === DATE ? new Date(fields.time as number) : copyFields(fields, fromJava);
}

export function toJavaDate(date: Date): object {
  return { [TYPE_PROPERTY]: DATE, time: date.getTime() };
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
