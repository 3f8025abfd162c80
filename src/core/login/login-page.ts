import { byId, showText } from './page-parts';

/** Starts the page once the boot and the phone bridge are ready. */
export function onBodyLoad(): void {
  const { login } = qiv.vq;
  const { body } = document;
  body.addEventListener('touchstart', (event) => login.touchStart(event), { passive: true });
  // Not passive, or the page would scroll all the same.
  body.addEventListener('touchmove', (event) => login.touchMove(event), { passive: false });
  body.addEventListener('touchend', (event) => login.touchEnd(event));
  body.addEventListener('touchcancel', (event) => login.touchCancel(event));
  body.addEventListener('keydown', ({ key, target, repeat }) => {
    // On the button and the checkbox the keys are clicks.
    if (key === 'Enter' && !repeat && !(target as Element).matches('[role]')) {
      login.onLogin();
    }
  });
  byId('username')
    .closest('.field')
    ?.addEventListener('click', () => login.focusUsername());
  byId('password')
    .closest('.field')
    ?.addEventListener('click', () => login.focusPassword());
  document.getElementById('rememberMe')?.addEventListener('click', () => login.toggleRememberMe());
  document.addEventListener('deviceready', onDeviceReady);
}

function onDeviceReady(): void {
  const { login } = qiv.vq;
  try {
    login.showBusy();
    login.init(initSuccess, initFailure);
  } catch (error) {
    login.hideBusy();
    showText('MSG_ERROR_IN_ONDEVICEREADY', error);
  }
}

function initSuccess(): void {
  // The container may raise it again when the user comes back: what he has typed stays.
  document.removeEventListener('deviceready', onDeviceReady);
  const { login, api } = qiv.vq;
  const settings = api.login;
  const name = settings.isAppLevelLogin() ? settings.getApplicationName() : settings.getFeatureName();
  byId('message').textContent = name;
  (byId('username') as HTMLInputElement).value = settings.getCurrentUsername();
  (byId('password') as HTMLInputElement).value = '';
  login.hideBusy();
}

function initFailure(): void {
  qiv.vq.login.hideBusy();
}

/** Called by the native side when it refuses to sign in. */
export function displayVantrelErrorMessage(message: string): void {
  qiv.vq.login.hideBusy();
  alert(message);
}

/** Called by the native side when a dialog of its own takes over. */
export function onQIVMobileNativeDialogDisplayed(): void {
  qiv.vq.login.hideBusy();
}
