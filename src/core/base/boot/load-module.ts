import { loadOwnScript } from '../files/kept-scripts';
import { lastResortLogger } from './last-resort-log';
import { alertDeveloper, logSuccess } from './success-log';

/** Loads and runs one of the profile's scripts. A failure is reported, and the boot goes on. */
export function _loadScriptResourceWithSourceUrl(path: string): void {
  alertDeveloper(`Profile script resource: ${path}`);
  loadOwnScript(
    path,
    () => {
      const line = `Successfully loaded script ${path}`;
      logSuccess(line);
      alertDeveloper(line);
    },
    (reason) => {
      const line = `Failed to load script file: ${path}`;
      lastResortLogger(`${line}, ${reason}`);
      alertDeveloper(line);
    },
  );
}
