/*
 * Boots pages through onBaseLoad with a served profile and small served scripts, then reads the
 * results from the global qiv, the document and the success log. The boot's own fetches are
 * synchronous, so most tests check right after the call and only style sheets and timers need
 * waiting. Boot state lives on qiv, the document and the address, which is why the hooks around
 * each test set it up and take it back. Later steps are driven by hand, by dispatching
 * "deviceready" or advancing fake timers.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { expectError } from '../../../../test/errors';
import { serveFiles } from '../../../../test/served-files';
import { whenStyleSheetsSettled } from '..';
import { isForeign } from '../addresses/foreign-address';
import { onBaseLoad } from './boot';
import { onBaseDeviceReady } from './first-page-gate';
import type { BootProfile } from './profile';

const { internal } = qiv.vq;
const byId = (id: string) => document.getElementById(id);
const showFirstPage = vi.fn();
const pageComplete = vi.fn();
/**
 * Texts given to alert. With baseDebug unset, the one source in the boot is the session key check
 * in passSessionKey.
 */
let shown: string[];

beforeEach(() => {
  shown = [];
  vi.stubGlobal('alert', (text: string) => shown.push(text));
  internal.api.showFirstZuxPage = showFirstPage;
  document.addEventListener('showpagecomplete', pageComplete);
});

// The boot runs once per page, but here many boots share one page, so its once-only flags and its
// listener must be undone. A "deviceready" listener left behind would answer the next test's
// event.
afterEach(() => {
  vi.unstubAllGlobals();
  vi.clearAllMocks();
  document.body.replaceChildren();
  document.documentElement.className = '';
  history.replaceState(null, '', '?');
  document.removeEventListener('deviceready', onBaseDeviceReady);
  internal.baseDeviceReady = internal.baseShowPageReady = internal.api._showPageCompleteQueued = false;
  Object.assign(qiv, { wwwPath: undefined, _bootstrapMode: undefined });
  // These have to be deleted, not set to undefined: onBaseLoad derives mockData from whether the
  // key "br" exists at all, and the served scripts would go on filling an old "order" list.
  for (const name of ['br', 'order']) {
    Reflect.deleteProperty(qiv, name);
  }
});

/** Boots a mode with a profile whose scripts note their order; the device's script leaves its mark. */
function boot(mode: string | undefined, path: string, profile: Partial<BootProfile>, query = '?'): string[] {
  history.replaceState(null, '', query);
  qiv._bootstrapMode = mode;
  // The list starts with the first script that runs, so it records the sequence across the locale
  // and the profile's scripts.
  const noteOrder = (name: string) => `(qiv.order = qiv.order || []).push('${name}');`;
  const asked = serveFiles({
    [path]: JSON.stringify(profile),
    'js/locale.js': noteOrder('locale'),
    'js/qiv.locale.js': '// what profiles without a locale get',
    'js/one.js': `${noteOrder('one')} qiv.vq.internal.BUILD_CONFIGURATION = 'release';`,
    'js/two.js': noteOrder('two'),
    'js/phone-bridge.js': noteOrder('bridge'),
    'js/qiv.vq.device.integration.js': "qiv.br = 'RUNNING';",
  });
  onBaseLoad();
  return asked;
}

/**
 * The dtMode here is deliberately at odds with the query: onBaseLoad overwrites it, so a boot
 * without zux_dtmode=true must end with false.
 */
const APPLICATION: Partial<BootProfile> = {
  generateBaseHtml: true,
  delayShowComplete: true,
  dtMode: true,
  locale: 'js/locale.js',
  jsResources: ['js/one.js', 'js/two.js', 'js/phone-bridge.js', 'js/qiv.vq.device.integration.js'],
};

it('boots an application page and shows its first page when the device is ready', () => {
  boot('zux', 'js/profile.json', APPLICATION);
  expect(qiv).toHaveProperty('order', ['locale', 'one', 'two', 'bridge']);
  // The integration script has set qiv.br by the time the key is looked up, hence no mock data.
  expect(qiv.vq.environment.profile).toMatchObject({ dtMode: false, mockData: false });
  // An exact list also proves that no failure was reported, since lastResortLogger would have
  // added its box to the body.
  expect([...document.body.children].map((element) => element.id)).toEqual([
    'bodyPage',
    'zux-loading',
    'zux-loading-live-region',
  ]);
  // The build is marked after the profile's scripts have run, so the value that js/one.js assigns
  // is seen.
  expect(byId('bodyPage')?.className).toBe('zux-release');
  expect(byId('zux-loading-live-region')?.textContent).toBe('Loading');
  expect(window.qiv_base_success_log).toEqual([
    'qiv._bootstrapMode: zux',
    'Successfully loaded the resources JSON file: js/profile.json',
    'dtMode: false',
    'Successfully loaded script js/locale.js',
    ...(APPLICATION.jsResources ?? []).map((path) => `Successfully loaded script ${path}`),
    'mockData: false',
  ]);
  // The boot is through, but baseDeviceReady is still false, so the gate stays shut.
  expect(showFirstPage).not.toHaveBeenCalled();

  const bridge = { sessionKey: 0 };
  vi.stubGlobal('phoneBridge', bridge);
  window.qiv_vq_sessionKey = 7;
  document.dispatchEvent(new Event('deviceready'));
  // Some bridges repeat the event. The flag set by the first one makes the second do nothing.
  document.dispatchEvent(new Event('deviceready'));
  expect(showFirstPage).toHaveBeenCalledOnce();
  // The bridge's own key was 0, so passSessionKey fills in the host's 7. A key that isn't 0 would
  // be kept.
  expect(bridge.sessionKey).toBe(7);
  expect(shown).toEqual([]);
});

// Both device scripts are skipped, so qiv.br is never set, mockData is true and startPage shows
// the first page within the boot, with no event dispatched.
it('previews a page in design-time mode without the device', () => {
  boot('zux', 'js/profile.json', APPLICATION, '?zux_dtmode=true');
  expect(qiv).toHaveProperty('order', ['locale', 'one', 'two']);
  expect(qiv.vq.environment.profile).toMatchObject({ dtMode: true, mockData: true });
  expect(document.documentElement.className).toBe('zux-dtmode');
  expect(showFirstPage).toHaveBeenCalledOnce();
});

// Each row is a different way to another host. "/" becomes "//x", whose host is x; backslashes
// count as slashes in a web address; the last skin looks local until the wwwPath "/" in front
// turns it into "//other.example/a.css".
it.each([
  ['', 'featureRoot=/'],
  ['', 'zux_dtfolderpath=\\\\other.example/'],
  ['', 'zux_dtmode=true&zux_skin_override=https://other.example/a.css'],
  ['/', 'zux_dtmode=true&hyvm_skin_override=/other.example/a.css'],
])('loads nothing from another server: "%s", %s', (wwwPath, query) => {
  expectError("isn't opened: it doesn't lie on this page's own server.");
  qiv.wwwPath = wwwPath;
  // Only these two entries can be replaced by the skin parameters, so the skin rows depend on
  // them.
  const profile = { ...APPLICATION, cssResources: ['css/zux.css', 'css/hyvm.css'] };
  // The one request is the profile itself: the check comes before the locale, the sheets and the
  // scripts.
  expect(boot('zux', `${wwwPath}js/profile.json`, profile, `?${query}`)).toHaveLength(1);
  expect(byId('BaseLoadErrorBox')?.textContent).toContain("isn't opened");
  document.dispatchEvent(new Event('deviceready'));
  expect(showFirstPage).not.toHaveBeenCalled();
});

// File addresses without a host share the page's empty host. Another protocol or a named host
// makes an address foreign.
it.each([
  ['file:///data/features/jobs', false],
  ['/data/features/jobs', false],
  ['http://other.example/x', true],
  ['file://other.example/x', true],
])('opens from a file what lies on the phone: %s', (root, isRefused) => {
  expect(isForeign(root, new URL('file:///assets/www/bootstrap.html'))).toBe(isRefused);
});

// Only the exact text "true" turns design-time mode on, so "1" doesn't. Without delayShowComplete
// the page waits for the device even on mock data.
it('leaves a page without a mode to its own script, once the device is ready', () => {
  boot(undefined, 'js/profile-html.json', {}, '?zux_dtmode=1');
  expect(qiv.vq.environment.profile).toMatchObject({ dtMode: false, mockData: true });
  expect(pageComplete).not.toHaveBeenCalled();
  vi.stubGlobal('phoneBridge', { sessionKey: 0 });
  window.qiv_vq_sessionKey = 0;
  document.dispatchEvent(new Event('deviceready'));
  // The event has already been raised by the gate, so this second request must not raise it again.
  internal.api.queueShowPageComplete();
  expect(pageComplete).toHaveBeenCalledOnce();
  expect(showFirstPage).not.toHaveBeenCalled();
  expect(shown).toEqual(['Bridge SessionKey is not initialized']);
});

// An unknown mode falls back to the plain profile, and a script that fails doesn't keep the next
// one from running.
it('reports what fails, as text, and goes on', () => {
  expectError('Error: unexpected window.qiv._bootstrapMode: <b>odd</b>');
  expectError('Failed to load script file: js/missing.js, Empty response');
  boot('<b>odd</b>', 'js/profile-html.json', { jsResources: ['js/missing.js', 'js/two.js'] });
  expect(qiv).toHaveProperty('order', ['two']);
  expect(byId('BaseLoadErrorBox')?.children).toHaveLength(2);
  // The tags survive in the text only because the message was never parsed as markup.
  expect(byId('BaseLoadErrorBox')?.textContent).toContain('<b>odd</b>');
});

it('stops without a profile', () => {
  expectError('Unable to load the resources JSON file: www/js/profile.json; Empty response');
  expectError('Error: a profile is required to set up the base page');
  // The profile is now looked for at www/js/profile.json, which isn't served, so the boot ends
  // before it listens for the device.
  qiv.wwwPath = 'www/';
  boot('zux', 'js/profile.json', APPLICATION);
  document.dispatchEvent(new Event('deviceready'));
  expect(showFirstPage).not.toHaveBeenCalled();
});

// The hosted mode replaces whole entries, and an empty parameter leaves the entry as it is. The
// dev mode swaps only a folder name, so zux_skin_override has no effect there.
it.each([
  ['hosted', 'js/profile-hosted.json', '?zux_skin_override=skin-a.css&hyvm_skin_override=', 'skin-a.css'],
  ['dev', '../Base/js/json/profile-dev.json', '?zux_skin_override=skin-a.css', 'css/zux.css'],
])('takes the skin of the %s mode from the query', (mode, path, query, skin) => {
  vi.stubGlobal('zux', { config: { debug: { enable: false } } });
  boot(mode, path, { cssResources: ['css/zux.css', 'css/hyvm.css'] }, query);
  // Links of earlier tests stay in the head, so only the last two belong to this boot.
  const sheets = [...document.head.querySelectorAll('link')].slice(-2);
  expect(sheets.map((link) => link.getAttribute('href'))).toEqual([skin, 'css/hyvm.css']);
  expect(zux.config.debug.enable).toBe(true);
});

it('tells when the style sheets have loaded or failed', async () => {
  const sheet = URL.createObjectURL(new Blob(['body { --skin: loaded }'], { type: 'text/css' }));
  boot('html', 'js/profile-html.json', { cssResources: [sheet, 'css/missing-skin.css'] });
  const read = () => getComputedStyle(document.body).getPropertyValue('--skin');
  expect(read()).toBe('');
  // The missing sheet settles through its error event. Without that, this wait would never end.
  await whenStyleSheetsSettled();
  expect(read()).toBe('loaded');
});

it('hides the web view only when the page is complete and nothing loads', () => {
  vi.useFakeTimers();
  const display = () => document.body.style.display;
  internal.zux._showLoadingCalls = 1;
  internal.api._showPageCompleteQueued = true;
  internal.handleWebViewDisplay(false);
  // One millisecond short of the retry. Ending the loading hides nothing by itself; the timer has
  // to ask again.
  vi.advanceTimersByTime(3999);
  internal.zux._showLoadingCalls = 0;
  expect(display()).toBe('');
  vi.advanceTimersByTime(1);
  expect(display()).toBe('none');

  internal.zux._showLoadingCalls = 1;
  internal.handleWebViewDisplay(false);
  // Showing cancels the pending retry, so even twice the delay later the page stays visible.
  internal.handleWebViewDisplay(true);
  internal.zux._showLoadingCalls = 0;
  vi.advanceTimersByTime(8000);
  expect(display()).toBe('block');
  vi.useRealTimers();
});
