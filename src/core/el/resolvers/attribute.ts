import { PropertyNotFoundException } from '../../util/exceptions';
import { TYPE_PROPERTY } from '../../util/markers';
import { stringify } from '../../util/stringify';
import { ownMember, setMember } from '../own-member';
import type { DataRecord, TreeNode } from '../rows/tree-node';

/** A row. An attribute takes its place in `row.bindings.name.bindings`, which only the Java side can read. */
type Bound = Partial<Pick<TreeNode, 'getBindings' | 'getProvider'>>;

/** What `row.bindings` gives: the attributes of the row by name. */
export class AttributeBinding {
  readonly [TYPE_PROPERTY] = 'AttributeBinding';

  constructor(readonly tn: Bound) {}

  getBindings(): DataRecord | undefined {
    return this.tn.getBindings?.();
  }

  getProvider(): DataRecord | null | undefined {
    return this.tn.getProvider?.();
  }

  toString(): string {
    return 'Attribute Bindings';
  }
}

/** One attribute of a row: its value in the row, and what its column says of it (label, format ...). */
export class Attribute {
  readonly [TYPE_PROPERTY] = 'Attribute';
  readonly '.name': string;

  constructor(
    readonly ab: AttributeBinding,
    name: string,
  ) {
    this['.name'] = name;
  }

  getProperty(property: string): unknown {
    const column = this.getColumn();
    return column ? ownMember(column, property) : undefined;
  }

  setProperty(property: string, value: unknown): void {
    const column = this.getColumn();
    if (!column) {
      this.failAsUnknown();
    }
    setMember(column, property, value);
  }

  getPropertyInputValue(): unknown {
    return ownMember(this.getRow(), this['.name']);
  }

  setPropertyInputValue(value: unknown): void {
    setMember(this.getRow(), this['.name'], value);
  }

  private getColumn(): DataRecord | undefined {
    const columns = this.ab.getBindings() ?? this.failAsUnknown();
    return ownMember(columns, this['.name']) as DataRecord | undefined;
  }

  private getRow(): DataRecord {
    return this.ab.getProvider() ?? this.failAsUnknown();
  }

  private failAsUnknown(): never {
    throw new PropertyNotFoundException(`unknown property ${this['.name']}`);
  }

  toString(): string {
    return `Attribute[${stringify(this.getPropertyInputValue())}]`;
  }
}
