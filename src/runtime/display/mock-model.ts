import { addVariable } from '../../core';
import { level, loadJsonFile, logInfoResource } from '../../core/base';
import { Deferred, type Result } from '../../platform/dom';

let isLoaded = false;

/** Without a device the values come from the feature's file; when it has none, from the Java side after all. */
export function loadMockModel(): Result {
  const { profile } = qiv.vq.environment;
  const over = new Deferred();
  if (!profile.mockData || isLoaded) {
    return over.resolve();
  }
  const report = (key: string) => {
    logInfoResource('ZUXInfoBundle', level.INFO, 'mockInitData', key);
    over.resolve();
  };
  loadJsonFile<Record<string, unknown>>(
    qivc.Util.addFeatureRootPrefix('model.jso'),
    true,
    (model) => {
      for (const [name, value] of Object.entries(model)) {
        addVariable(name, value);
      }
      addVariable('applicationScope', {});
      addVariable('pageFlowScope', {});
      isLoaded = true;
      report('MSG_ZUX_MODEL_JSO_LOADED');
    },
    () => {
      profile.mockData = false;
      report('MSG_NO_MODEL_JSO_FOUND');
    },
  );
  return over;
}
