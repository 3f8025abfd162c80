import { isForeign } from '../addresses/foreign-address';
import { inWww } from '../addresses/own-file';
import { init } from '../locale/user-language';
import { Framework, level } from '../log/logger';
import { getQueryString, getQueryStringParamValue } from '../query/query-string';
import { getEntryPointDocumentPath, getFeatureRoot } from '../query/url-param';
import { buildBasePage } from './base-page';
import { _showFirstZuxPageIfReady, onBaseDeviceReady, recordTiming } from './first-page-gate';
import { lastResortLogger } from './last-resort-log';
import { _loadScriptResourceWithSourceUrl } from './load-module';
import { type BootProfile, chooseMode, loadProfile, type ModeMarker } from './profile';
import { addStyleSheet } from './style-sheets';
import { logSuccess, writeSuccessLog } from './success-log';

/** Without these two the page works on mock data, as a design tool's preview must. */
const DEVICE_SCRIPTS = ['js/phone-bridge.js', 'js/qiv.vq.device.integration.js'];

/** Boots the page: loads the profile of the host page's mode and all that it lists, in order. */
export function onBaseLoad(): void {
  window.qiv_base_success_log = [];
  const { path, marker } = chooseMode(qiv._bootstrapMode);
  qiv.wwwPath ||= '';
  const profile = loadProfile(inWww(path));
  if (!profile) {
    lastResortLogger('Error: a profile is required to set up the base page');
    return;
  }
  const query = getQueryString();
  profile.dtMode = getQueryStringParamValue(query, 'zux_dtmode') === 'true';
  const { cssResources = [] } = profile;
  const sheets = cssResources.map((entry) => chooseSheet(entry, profile.dtMode, marker, query));
  const foreign = findForeignPlace(
    query,
    sheets.filter((sheet) => !cssResources.includes(sheet)),
  );
  if (foreign) {
    lastResortLogger(`${foreign} isn't opened: it doesn't lie on this page's own server.`);
    return;
  }
  logSuccess(`dtMode: ${profile.dtMode}`);
  qiv.vq.environment.profile = profile;

  // The other scripts build on it.
  _loadScriptResourceWithSourceUrl(inWww(profile.locale ?? 'js/qiv.locale.js'));
  init();
  for (const sheet of sheets) {
    addStyleSheet(inWww(sheet));
  }
  if (profile.dtMode) {
    document.documentElement.classList.add('zux-dtmode');
  }
  if (profile.generateBaseHtml) {
    buildBasePage();
  }
  for (const entry of profile.jsResources ?? []) {
    if (!profile.dtMode || !DEVICE_SCRIPTS.includes(entry)) {
      _loadScriptResourceWithSourceUrl(inWww(entry));
    }
  }
  if (profile.generateBaseHtml && !profile.dtMode && marker !== 'hosted') {
    markBuild();
  }
  if (marker && typeof zux !== 'undefined') {
    zux.config.debug.enable = true;
  }
  profile.mockData = !('br' in qiv);
  logSuccess(`mockData: ${profile.mockData}`);
  startPage(profile);
}

/**
 * The first place in the query that isn't on the page's own server. Whoever writes a link must not make the page run
 * what lies elsewhere, with all that the application may do.
 */
function findForeignPlace(query: string, skins: string[]): string | undefined {
  const folder = getQueryStringParamValue(query, 'zux_dtfolderpath');
  const places = [getFeatureRoot(query), getEntryPointDocumentPath(query), folder];
  const www = new URL(inWww(''), document.baseURI);
  return (
    places.filter((place) => place !== null).find((place) => isForeign(place)) ??
    skins.find((skin) => isForeign(inWww(skin), www))
  );
}

/** A design tool and the development modes may preview other skins. */
function chooseSheet(entry: string, dtMode: boolean, marker: ModeMarker | undefined, query: string): string {
  if (dtMode || marker === 'hosted') {
    const keys: Record<string, string> = {
      'css/zux.css': 'zux_skin_override',
      'css/hyvm.css': 'hyvm_skin_override',
    };
    return keys[entry] ? getQueryStringParamValue(query, keys[entry], entry) : entry;
  }
  if (marker === 'dev') {
    const folder = 'css-mobileVemi-1.1-ios/';
    const replacement = getQueryStringParamValue(query, 'zux_skin_folder_override', folder);
    return entry.replace(folder, () => replacement);
  }
  return entry;
}

/** The skins mark a debug build by a badge. */
function markBuild(): void {
  const bodyPage = document.getElementById('bodyPage');
  if (bodyPage) {
    const isRelease = qiv.vq.internal.BUILD_CONFIGURATION === 'release';
    bodyPage.className = isRelease ? 'zux-release' : 'zux-debug';
  } else {
    lastResortLogger('Failed to locate bodyPage');
  }
}

/** Shows the first page: at once on mock data, else when the phone bridge is ready. */
function startPage(profile: BootProfile): void {
  if (profile.delayShowComplete && profile.mockData) {
    writeSuccessLog('onBaseLoad');
    qiv.vq.internal.api.showFirstZuxPage();
    return;
  }
  if (profile.delayShowComplete) {
    Framework.logp(level.FINE, 'base', 'onBaseLoad', 'adding deviceready listener');
    recordTiming('waiting for bridge device ready event');
  } else {
    writeSuccessLog('onBaseLoad');
  }
  document.addEventListener('deviceready', onBaseDeviceReady);
  qiv.vq.internal.baseShowPageReady = true;
  _showFirstZuxPageIfReady();
}
