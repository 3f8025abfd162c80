import { TYPE_PROPERTY } from '../util/markers';
import { Attribute, AttributeBinding } from './resolvers/attribute';
import { isCollection } from './resolvers/resolver';
import { Row } from './rows/row';

/** Whether the object is of a kind that has a resolver of its own, and no plain record of the model. */
export function isRuntimeObject(value: object): boolean {
  // Most records have no type.
  return (
    (value as Record<string, unknown>)[TYPE_PROPERTY] !== undefined &&
    (value instanceof Row ||
      value instanceof Attribute ||
      value instanceof AttributeBinding ||
      isCollection(value))
  );
}
