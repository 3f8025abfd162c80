/** Where the class stands in a class attribute, as a whole word; -1 when it doesn't. */
export function getCSSClassNameIndex(classes: string | null | undefined, name: string): number {
  return ` ${classes ?? ''} `.indexOf(` ${name} `);
}

/** Puts the class in front of the others; false when it was there. */
export function addCSSClassName(element: Element, name: string | null | undefined): boolean {
  const classes = element.getAttribute('class') ?? '';
  if (!name || getCSSClassNameIndex(classes, name) >= 0) {
    return false;
  }
  element.setAttribute('class', classes ? `${name} ${classes}` : name);
  return true;
}

export function removeCSSClassName(element: Element, name: string): boolean {
  const classes = element.getAttribute('class') ?? '';
  const index = getCSSClassNameIndex(classes, name);
  if (index < 0) {
    return false;
  }
  element.setAttribute('class', classes.slice(0, index) + classes.slice(index + name.length + 1));
  return true;
}

export function addOrRemoveCSSClassName(add: boolean, element: Element, name: string): boolean {
  return add ? addCSSClassName(element, name) : removeCSSClassName(element, name);
}
