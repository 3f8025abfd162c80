import { invokeMethod } from '../../core';

/** Java methods that the feature's scripts call under the same names, with success and failure last. */
const NAMES = [
  'checkForNewConfiguration',
  'getFeatures',
  'getApplicationInformation',
  'gotoFeature',
  'gotoSpringboard',
  'gotoDefaultFeature',
  'resetFeature',
  'hideNavigationBar',
  'showNavigationBar',
  'invokeContainerScriptFunction',
  'invokeContainerMethod',
  'getFeatureById',
  'getFeatureByName',
] as const;

export type ContainerUtilities = Record<(typeof NAMES)[number], (...args: unknown[]) => void>;

export const containerUtilities = Object.fromEntries(
  NAMES.map((name) => [
    name,
    (...args: unknown[]) =>
      invokeMethod('vantrel.qivvq.framework.api.QivvqContainerUtilities', name, ...args),
  ]),
) as ContainerUtilities;
