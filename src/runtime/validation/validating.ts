let validating = false;

/** While it is, the model's complaints belong to the validation and aren't shown one by one. */
export function isValidating(): boolean {
  return validating;
}

export function setValidating(value: boolean): void {
  validating = value;
}
