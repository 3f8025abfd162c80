/** The address of a feature's file: everything that a feature ships lies in its public folder. */
export function addFeatureRootPrefix(path: string): string {
  if (!qiv.FEATURE_ROOT) {
    return path;
  }
  const separator = path && !path.startsWith('/') ? '/' : '';
  return `${qiv.FEATURE_ROOT}/public_html${separator}${path}`;
}
