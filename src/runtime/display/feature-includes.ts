import { describeError } from '../../core';
import { level, loadJsonFile, logInfoResource, warnOnce } from '../../core/base';
import { Deferred, type Result } from '../../platform/dom';
import { includeCss, includeScript } from '../tags/includes';
import { hasProtocol } from '../util/paths';

/** A script or style sheet that the feature brings for all of its pages. */
interface FeatureInclude {
  type: string;
  file: string;
}

let included: Deferred | undefined;

/** Brings the feature's own scripts and style sheets, with the first page. A failure keeps no page away. */
export function includeFeatureFiles(): Result {
  if (!included) {
    included = new Deferred();
    loadList((list) => {
      const files = Array.isArray(list) ? list.map(include) : [];
      Promise.allSettled(files).then(() => included?.resolve());
    });
  }
  return included;
}

function loadList(done: (list: unknown) => void): void {
  if (qiv.vq.environment.profile.mockData) {
    const url = qivc.Util.addFeatureRootPrefix('featureLevelIncludes.jso');
    loadJsonFile(url, true, done, () => done(null));
    return;
  }
  container.internal.device.integration.getZuxIncludeList(done, (error: unknown) => {
    const problem = describeError(error);
    logInfoResource('ZUXInfoBundle', level.SEVERE, 'initUI', 'MSG_ZUX_INCLUDE_FAILED', problem);
    done(null);
  });
}

function include({ type, file }: FeatureInclude): Result<unknown> | undefined {
  const path = hasProtocol(file) ? file : qivc.Util.addFeatureRootPrefix(file);
  if (type === 'StyleSheet') {
    return includeCss(path);
  }
  if (type === 'JavaScript') {
    return includeScript(path);
  }
  warnOnce('zux', 'initUI', `${file}: An include is a StyleSheet or a JavaScript, not a "${type}".`);
  return undefined;
}
