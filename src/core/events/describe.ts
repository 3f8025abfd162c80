import { TYPE_PROPERTY } from '../util/markers';

interface Request {
  classname: string;
  method: string;
  params: unknown[];
}

/** A request for a log line that appears by default: class, method and expressions, never values. */
export function describeSource(source: unknown): string {
  const { classname, method, params } = (source ?? {}) as Partial<Request>;
  return classname ? `${classname}:${method}(${listNames(params).join(', ')})` : listNames(source).join(', ');
}

/** The expressions among the arguments of a request; a pair counts with its name. */
function listNames(value: unknown): string[] {
  if (typeof value === 'string') {
    return /^[#$]\{.*\}$/.test(value) ? [value] : [];
  }
  if (Array.isArray(value)) {
    return value.flatMap(listNames);
  }
  return listNames((value as { name?: unknown } | null | undefined)?.name ?? []);
}

/** An error by its kind: its message may quote a value. */
export function describeError(error: unknown): string {
  const { [TYPE_PROPERTY]: type, name } = (error ?? {}) as { [TYPE_PROPERTY]?: string; name?: string };
  return type ?? name ?? typeof error;
}
