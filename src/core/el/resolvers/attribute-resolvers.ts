/*
 * Lets paths step through `row.bindings.name.property`: a binding hands out an attribute for a
 * name, and the attribute then reads or writes its row value (`inputValue`) or a member of its
 * column.
 */
import { Attribute, AttributeBinding } from './attribute';
import { BaseELResolver } from './resolver';

export class AttributeELResolver extends BaseELResolver<Attribute> {
  isResolvable(base: unknown): base is Attribute {
    return base instanceof Attribute;
  }

  protected read(attribute: Attribute, property: string): unknown {
    switch (property) {
      case 'bindings':
        return new AttributeBinding(attribute as object);
      case 'inputValue':
        return attribute.getPropertyInputValue();
      default:
        // Undefined for a missing column or member leaves the step unresolved, so a chain asks its
        // next resolver.
        return attribute.getProperty(property);
    }
  }

  protected write(attribute: Attribute, property: string, value: unknown): void {
    if (property === 'inputValue') {
      attribute.setPropertyInputValue(value);
    } else {
      attribute.setProperty(property, value);
    }
  }
}

export class AttributeBindingELResolver extends BaseELResolver<AttributeBinding> {
  isResolvable(base: unknown): base is AttributeBinding {
    return base instanceof AttributeBinding;
  }

  protected read(binding: AttributeBinding, property: string): unknown {
    // The name isn't checked here; an unknown one shows when the attribute is used.
    return new Attribute(binding, property);
  }

  protected write(binding: AttributeBinding, property: string, value: unknown): void {
    Object.assign(binding, { [property]: value });
  }
}
