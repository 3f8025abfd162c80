import type { ContainerOperations } from '../signatures';

/** Java methods that the feature's scripts call under the same names, and how many arguments each has. */
const METHODS: Record<keyof ContainerOperations, number> = {
  checkForNewConfiguration: 0,
  getFeatures: 0,
  getApplicationInformation: 0,
  gotoFeature: 1,
  gotoSpringboard: 0,
  gotoDefaultFeature: 0,
  resetFeature: 1,
  hideNavigationBar: 0,
  showNavigationBar: 0,
  invokeContainerScriptFunction: 3,
  invokeContainerMethod: 3,
  getFeatureById: 1,
  getFeatureByName: 1,
};

/** Success and failure follow the arguments; a script that waits for no answer leaves them out. */
export const containerUtilities: ContainerOperations = Object.fromEntries(
  Object.entries(METHODS).map(([name, count]) => [
    name,
    (...args: unknown[]) => {
      const [success, failure] = args.slice(count);
      const utilities = 'vantrel.qivvq.framework.api.QivvqContainerUtilities';
      qiv.vq.api.invokeMethod(utilities, name, ...args.slice(0, count), success, failure);
    },
  ]),
) as Record<keyof ContainerOperations, (...args: unknown[]) => void>;
