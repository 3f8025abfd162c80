/** Creates what is missing of a dotted path below the window and returns its last object; replaces nothing. */
export function namespace(path: string): object {
  let parent = window as unknown as Record<string, object | undefined>;
  for (const name of path.split('.')) {
    parent[name] ??= {};
    parent = parent[name] as Record<string, object | undefined>;
  }
  return parent;
}

for (const path of [
  'qiv.el',
  'qiv.log',
  'qiv.vq.api.qiv',
  'qiv.vq.api.zux',
  'qiv.vq.el',
  'qiv.vq.environment',
  'qiv.vq.locale',
  'qiv.vq.log',
  'qiv.vq.resource',
  'qiv.vq.util',
  'qiv.vq.internal.api',
  'qiv.vq.internal.controller',
  'qiv.vq.internal.converters',
  'qiv.vq.internal.di',
  'qiv.vq.internal.el.parser',
  'qiv.vq.internal.locale',
  'qiv.vq.internal.log',
  'qiv.vq.internal.mb',
  'qiv.vq.internal.perf.story',
  'qiv.vq.internal.resource',
  'qiv.vq.internal.util',
  'qiv.vq.internal.zux',
]) {
  namespace(path);
}
