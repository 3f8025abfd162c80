import { level } from '../base';
import { Performance } from '../perf/logger';
import { trace } from '../perf/timing';
import { WEAK_REFERENCE_PROPERTY } from '../util/markers';
import { stringify } from '../util/stringify';
import { Row } from './rows/row';
import { commonSpelling } from './spelling';

/** The value of a short name. Only these lead elsewhere: a record of the model may have the same member. */
export class CompressedReference {
  readonly [WEAK_REFERENCE_PROPERTY]: string;

  constructor(path: string) {
    this[WEAK_REFERENCE_PROPERTY] = path;
  }
}

/** The top-level variables: the web view's cache of the model, and short names ("_0") for the paths of rows. */
export class ELVariables {
  readonly map = new Map<string, unknown>();
  nextModLZWCode = 0;
  /** Full path, in the common spelling, -> name of the compressed reference. */
  private readonly references = new Map<string, string>();
  /** The variables that a walk over rows sets at this moment. */
  readonly rowNames = new Set<string>();

  resolveVariable(name: string): unknown {
    return this.map.get(name);
  }

  setVariable<T>(name: string, value: T): T {
    this.map.set(name, value);
    return value;
  }

  removeVariable(name: string): void {
    this.map.delete(name);
  }

  /** Whether the path begins at a row of a plain list. Nobody but the page knows that row. */
  isOfPlainRow(path: string): boolean {
    const name = /^[^.[]*/.exec(path)?.[0] ?? '';
    return this.rowNames.has(name) && !(this.map.get(name) instanceof Row);
  }

  /** The full path that the name stands for. */
  resolveWeakReference(name: string): string | undefined {
    const value = this.map.get(name);
    return value instanceof CompressedReference ? value[WEAK_REFERENCE_PROPERTY] : undefined;
  }

  /** The name that stands for exactly this path. */
  findMatchingWeakReference(path: string): string | undefined {
    const name = this.references.get(commonSpelling(path));
    return name !== undefined && this.resolveWeakReference(name) !== undefined ? name : undefined;
  }

  /** The path with the name in place of its head, when a name stands for that. */
  getWeakReference(path: string): string | undefined {
    const spelled = commonSpelling(path);
    for (let end = 1; end <= spelled.length; end++) {
      if (end === spelled.length || spelled[end] === '.' || spelled[end] === '[') {
        const name = this.findMatchingWeakReference(spelled.slice(0, end));
        if (name !== undefined) {
          const reference = name + spelled.slice(end);
          traceReference('getWeakReference', 'just found weak ref', reference);
          return reference;
        }
      }
    }
    return undefined;
  }

  addCompressedReference(path: string): string {
    const known = this.findMatchingWeakReference(path);
    if (known !== undefined) {
      return known;
    }
    const name = `_${this.nextModLZWCode++}`;
    const reference = this.setVariable(name, new CompressedReference(path));
    this.references.set(commonSpelling(path), name);
    traceReference('addCompressedReference', 'just added a weak ref', reference);
    return name;
  }

  clearWeakReferences(): void {
    for (const name of this.references.values()) {
      traceReference('clearWeakReferences', 'removing weak ref', name);
      this.map.delete(name);
    }
    this.references.clear();
    this.nextModLZWCode = 0;
  }
}

function traceReference(operation: string, event: string, reference: unknown): void {
  if (Performance.isLoggable(level.FINEST)) {
    const text = typeof reference === 'string' ? reference : stringify(reference);
    trace(`ELVariables.${operation}`, `${event} - ${text}`);
  }
}
