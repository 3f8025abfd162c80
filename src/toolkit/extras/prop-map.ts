import { HyvObj } from '../../toolkit';
import type { HyvXmlNode, XmlAttribute } from '../xml/xml-node';

/** Properties by name, mostly texts out of a document, which may hold places for other values. */
export class HyvPropMap extends HyvObj {
  /** A place for the value of a name: "#{name}". */
  static readonly REGEXP = /#\{([^}]+)\}/g;

  private readonly __properties = new Map<string, unknown>();

  getProperty(name: string): unknown {
    return this.__properties.get(name);
  }

  setProperty(name: string, value: unknown): void {
    this.__properties.set(name, value);
  }

  getStringProp(name: string, otherwise?: string): string | undefined {
    return (this.getProperty(name) as string | null | undefined) || otherwise;
  }

  getBooleanProp(name: string, otherwise?: boolean): boolean | undefined {
    const text = this.getProperty(name);
    return text ? text === 'true' : otherwise;
  }

  /** A text that begins with no number, or with 0, counts as missing. */
  getIntegerProp(name: string, otherwise?: number): number | undefined {
    return Number.parseInt(String(this.getProperty(name)), 10) || otherwise;
  }

  getFloatProp(name: string, otherwise?: number): number | undefined {
    return Number.parseFloat(String(this.getProperty(name))) || otherwise;
  }

  getId(): string | undefined {
    return this.getProperty('id') as string | undefined;
  }

  setId(id?: string): void {
    this.setProperty('id', id);
  }

  setProperties(list?: Partial<XmlAttribute>[] | null): void {
    for (const { name, value } of list ?? []) {
      if (name && value != null) {
        this.setProperty(name, value);
      }
    }
  }

  /** A copy in whose texts the values stand at their places. */
  stamp(values?: Record<string, unknown> | null): this {
    const copy = new (this.constructor as new () => this)();
    const known = new Map(Object.entries(values ?? {}));
    for (const [name, value] of this.__properties) {
      copy.setProperty(name, typeof value === 'string' ? fill(value, known) : value);
    }
    return copy;
  }

  static toELContext(node: HyvXmlNode): Record<string, string> {
    return Object.fromEntries(node.getAttributes().map(({ name, value }) => [name, value]));
  }
}

function fill(text: string, values: Map<string, unknown>): string {
  return text.replace(HyvPropMap.REGEXP, (place, name: string) => {
    const value = values.get(name);
    return value === undefined ? place : String(value);
  });
}
