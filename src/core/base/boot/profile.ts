import { loadJsonFile } from '../files/json-file';
import { lastResortLogger } from './last-resort-log';
import { alertDeveloper, logSuccess } from './success-log';

/** What a boot mode loads and how its page starts. */
export interface BootProfile {
  /** The boot builds the base page elements; otherwise the host page brings them. */
  generateBaseHtml?: boolean;
  /** The boot shows the feature's first page; otherwise the host page's own script takes over. */
  delayShowComplete?: boolean;
  /** Design-time mode; decided by the query, whatever the file says. */
  dtMode: boolean;
  useBatchProcessing?: boolean;
  messageBundleBaseUrl?: string;
  cssResources?: string[];
  jsResources?: string[];
  locale?: string;
  /** No device is there: values come from the feature's mock model. Can turn false with the first page. */
  mockData: boolean;
}

/** Marks the modes in which the page runtime's debug logging is on. */
export type ModeMarker = 'dev' | 'hosted' | 'automate';

const PLAIN = 'js/profile-html.json';
const MODES = new Map<string, { path: string; marker?: ModeMarker }>([
  ['zux', { path: 'js/profile.json' }],
  ['login', { path: 'js/profile-login.json' }],
  ['html', { path: PLAIN }],
  ['hosted', { path: 'js/profile-hosted.json', marker: 'hosted' }],
  ['dev', { path: '../Base/js/json/profile-dev.json', marker: 'dev' }],
  ['eltest', { path: '../../Base/js/json/profile-eltest.json' }],
  ['automate', { path: '../../../../../www/js/profile-automate.json', marker: 'automate' }],
]);

/** The profile's path and the marker of the host page's boot mode. */
export function chooseMode(mode: string | undefined): { path: string; marker?: ModeMarker } {
  if (!mode) {
    return { path: PLAIN };
  }
  logSuccess(`qiv._bootstrapMode: ${mode}`);
  const known = MODES.get(mode);
  if (!known) {
    lastResortLogger(`Error: unexpected window.qiv._bootstrapMode: ${mode}`);
  }
  return known ?? { path: PLAIN };
}

/** The profile as its file has it; undefined when it can't be loaded. */
export function loadProfile(path: string): BootProfile | undefined {
  let profile: BootProfile | undefined;
  alertDeveloper(`Profile JSON File: ${path}`);
  loadJsonFile<BootProfile>(
    path,
    false,
    (value) => {
      profile = value;
      const line = `Successfully loaded the resources JSON file: ${path}`;
      logSuccess(line);
      alertDeveloper(line);
    },
    (reason) => {
      const line = `Unable to load the resources JSON file: ${path}`;
      lastResortLogger(`${line}; ${reason}`);
      alertDeveloper(`${line}\nmessage: ${reason}`);
    },
  );
  return profile;
}
