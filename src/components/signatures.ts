/** What applications' components and scripts may hand to what the built-in components publish, and get from it. */

/** A tag, or any record that gives its attributes so. */
interface Attributes {
  getAttribute: (name: string) => unknown;
}

interface Converter {
  getAsString: (value: unknown) => unknown;
  getAsObject: (text: unknown) => unknown;
}
/** The label names the field in messages. Nothing comes as long as no locale's data are there. */
type CreateConverter = (tag: Attributes, label?: string) => Converter | undefined;

export interface ConverterOperations {
  createNumberConverter: CreateConverter;
  createDateTimeConverter: CreateConverter;
}

export interface FieldOperations<Node> {
  createField: (node: Node) => {
    fieldRoot: HTMLElement;
    fieldLabel: HTMLElement;
    fieldValue: HTMLElement;
    isReadOnly: boolean;
    isDisable: boolean;
  };
}
