import { getInfoString } from '../base';
import { DRAWING_TIME, REFUSAL_TIME } from '../base/times.data';
import { LoginButton } from './login-button';
import { byId, showText } from './page-parts';

const inputNamed = (id: string) => byId(id) as HTMLInputElement;

type Answer = (request: unknown, response: unknown) => void;

/** Drives the login page's form. */
export class LoginManager {
  readonly loginBtnId = LoginManagerSettings.loginBtnId;
  readonly pressedClass = LoginManagerSettings.loginBtn_pressedClass;
  readonly loginButton = new LoginButton(this);
  private isRememberMeShown = LoginManagerSettings.showRememberMe;
  private rememberMe = false;
  /** Kept for scripts: the page is the same for all tenants. */
  multiTenantAware = false;
  private attempts = 0;

  /** Gets the form ready and asks the native side for what it is to show. */
  init(success: Answer, failure: Answer): void {
    this.loginButton.init();
    this.updateRememberMe();
    inputNamed('username').blur();
    let isAnswered = false;
    const keep: Answer = (request, response) => {
      // The native side may answer twice; by the second time the user is typing.
      if (!isAnswered) {
        qiv.vq.api.login.initialSettings = (response as [typeof qiv.vq.api.login.initialSettings])[0];
        isAnswered = true;
        success(request, response);
      }
    };
    qiv.vq.api.invokeSecurityMethod('getLoginViewInitData', null, null, null, keep, failure);
  }

  /** Not while another attempt is under way: too many of them lock the account. */
  onLogin(): void {
    if (isBusy()) {
      return;
    }
    this.showBusy();
    // The web view draws the indicator first.
    setTimeout(() => this._login(), DRAWING_TIME);
  }

  _login(): void {
    try {
      const userName = this.getUserName();
      const password = qiv.vq.util.obfuscate(this.getPassword());
      if (!userName || !password) {
        this.hideBusy();
        showText('MSG_USERNAME_PASSWORD_MISSING');
      } else if (qiv.vq.api.invokeSecurityMethod) {
        const attempt = ++this.attempts;
        const fail: Answer = (_request, error) =>
          setTimeout(() => attempt === this.attempts && this.tellFailure(error), REFUSAL_TIME);
        qiv.vq.api.invokeSecurityMethod('login', userName, password, '', null, fail);
      } else {
        this.hideBusy();
        showText('MSG_LOGINAPI_MISSING');
      }
    } catch (error) {
      this.hideBusy();
      showText('MSG_LOGIN_FAILED', error);
    }
  }

  /** The native side has told of a refusal and uncovered the page by now; a missing bridge has been told by an alert. */
  private tellFailure(error: unknown): void {
    if (!isBusy()) {
      return;
    }
    this.hideBusy();
    if ((window as { phoneBridge?: unknown }).phoneBridge) {
      // Java's null comes as a record.
      const { message, '.type': type } = Object(error);
      const text = typeof message === 'string' ? message : (type ?? String(error));
      alert(getInfoString('QIVInfoBundle', 'MSG_ERROR_IN_LOGIN', text));
    }
  }

  showBusy(): void {
    setBusy(true);
  }

  hideBusy(): void {
    setBusy(false);
  }

  focusUsername(): void {
    inputNamed('username').focus();
  }

  focusPassword(): void {
    inputNamed('password').focus();
  }

  touchStart(_event: TouchEvent): void {
    inputNamed('password').blur();
  }

  touchMove(event: TouchEvent): void {
    event.preventDefault();
  }

  touchEnd(_event: TouchEvent): void {}

  touchCancel(_event: TouchEvent): void {}

  getUserName(): string {
    return inputNamed('username').value;
  }

  getPassword(): string {
    return inputNamed('password').value;
  }

  getRememberMe(): boolean {
    return this.rememberMe;
  }

  setRememberMe(rememberMe: boolean): void {
    this.rememberMe = rememberMe;
  }

  toggleRememberMe(): void {
    this.rememberMe = !this.rememberMe;
    this.updateRememberMe();
  }

  showRememberMe(): void {
    this.isRememberMeShown = true;
    this.updateRememberMe();
  }

  hideRememberMe(): void {
    this.isRememberMeShown = false;
    this.updateRememberMe();
  }

  updateRememberMe(): void {
    // A login page may do without it.
    const panel = document.getElementById('rememberMePanel');
    const box = document.getElementById('rememberMe');
    if (panel) {
      panel.style.display = this.isRememberMeShown ? '' : 'none';
    }
    if (box && this.isRememberMeShown) {
      box.classList.toggle('on', this.rememberMe);
      box.classList.toggle('off', !this.rememberMe);
      box.setAttribute('aria-checked', String(this.rememberMe));
    }
  }

  setMTAware(aware: boolean): void {
    this.multiTenantAware = aware;
  }

  getActiveTouch({ touches, changedTouches }: TouchEvent): Touch | null {
    return touches[0] ?? changedTouches[0] ?? null;
  }

  testHit(element: Element | null, touch: Touch | null): boolean {
    if (!element || !touch) {
      return false;
    }
    const { left, right, top, bottom } = element.getBoundingClientRect();
    return touch.clientX > left && touch.clientX < right && touch.clientY > top && touch.clientY < bottom;
  }
}

function isBusy(): boolean {
  return !byId('zux-loading').classList.contains('hidden');
}

function setBusy(isBusy: boolean): void {
  const { classList } = byId('zux-loading');
  classList.toggle('hidden', !isBusy);
  classList.toggle('showing', isBusy);
}
