/** The dump of a value for log lines. A value that is being dumped already is not entered again. */
export function stringify(value: unknown): string {
  return dump(value, new Set());
}

function dump(value: unknown, open: Set<unknown>): string {
  if (typeof value !== 'object') {
    return ` ${String(value)}`;
  }
  if (value === null) {
    return ' {}';
  }
  if (open.has(value)) {
    return ' ...';
  }
  open.add(value);
  const text = Array.isArray(value) ? dumpList(value, open) : dumpFields(value, open);
  open.delete(value);
  return ` ${text}`;
}

function dumpList(list: unknown[], open: Set<unknown>): string {
  return list.map((element, index) => `[${index}:${dump(element, open)}]`).join('');
}

function dumpFields(record: object, open: Set<unknown>): string {
  let text = '';
  for (const name in record) {
    const value = (record as Record<string, unknown>)[name];
    if (typeof value !== 'function') {
      text += `${name}:${dump(value, open)}; `;
    }
  }
  return `{${text}}`;
}
