import { known, type Null } from '../el/null-value';
import { TYPE_PROPERTY } from '../util/markers';

/** An exception, of whichever side. */
interface Failure {
  message: string | Null;
  /** Of a failed batch, those of its parts. */
  batch: unknown[] | Null;
  [TYPE_PROPERTY]: string;
  name: string;
}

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

/** What the user is told of a failure: without a message its kind. A record isn't dumped, since it may hold what he has typed. */
export function messageOf(error: unknown): string {
  if (typeof error === 'object' && error !== null) {
    const { message, batch, [TYPE_PROPERTY]: type, name } = error as Partial<Failure>;
    const parts = known(batch)?.filter(known).map(messageOf);
    return parts?.join('\n') || String(known(message) || name || type || 'unknown error');
  }
  return String(error ?? 'unknown error');
}
