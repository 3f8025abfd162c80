/**
 * Plain functions over the built-in string methods; an empty suffix counts as an ending.
 */
export function trim(text: string): string {
  return text.trim();
}

export function ltrim(text: string): string {
  return text.trimStart();
}

export function rtrim(text: string): string {
  return text.trimEnd();
}

export function endsWith(text: string, suffix: string): boolean {
  return text.endsWith(suffix);
}
