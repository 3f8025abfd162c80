/** Where a file of the runtime lies. The host page may lie elsewhere. */
export function inWww(path: string): string {
  return (qiv.wwwPath ?? '') + path;
}
