/**
 * The tree of published names, for feature authors, the native host and the Java side.
 * Each script's `publish.ts` adds its members to these interfaces beside the lines that publish them.
 */

interface Qiv {
  _bootstrapMode?: string;
  wwwPath?: string;
  vq: QivVq;
  el: QivOldEl;
  log: QivOldLog;
}
interface QivVq {
  api: QivApi;
  el: QivEl;
  environment: QivEnvironment;
  internal: QivInternal;
  locale: QivLocale;
  log: QivLog;
  resource: QivResource;
  util: QivUtil;
}
interface QivApi {
  qiv: QivOldApi;
  zux: QivApiZux;
}
interface QivInternal {
  api: QivInternalApi;
  controller: QivInternalController;
  converters: QivInternalConverters;
  di: QivInternalDi;
  el: QivInternalEl;
  locale: QivInternalLocale;
  log: QivInternalLog;
  mb: QivInternalMb;
  perf: QivInternalPerf;
  resource: QivInternalResource;
  util: QivInternalUtil;
  zux: QivInternalZux;
}
interface QivInternalEl {
  parser: QivInternalElParser;
}
interface QivInternalPerf {
  story: QivInternalPerfStory;
}

// biome-ignore-start lint/suspicious/noEmptyInterface: filled by declaration merging
interface QivOldEl {}
interface QivOldLog {}
interface QivOldApi {}
interface QivApiZux {}
interface QivEl {}
interface QivEnvironment {}
interface QivLocale {}
interface QivLog {}
interface QivResource {}
interface QivUtil {}
interface QivInternalApi {}
interface QivInternalController {}
interface QivInternalConverters {}
interface QivInternalDi {}
interface QivInternalElParser {}
interface QivInternalLocale {}
interface QivInternalLog {}
interface QivInternalMb {}
interface QivInternalPerfStory {}
interface QivInternalResource {}
interface QivInternalUtil {}
interface QivInternalZux {}
interface Zux {}
interface Qivc {}
// biome-ignore-end lint/suspicious/noEmptyInterface: filled by declaration merging

declare var qiv: Qiv;
declare var zux: Zux;
declare var qivc: Qivc;
