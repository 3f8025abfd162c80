import type { LoginManager } from './login-manager';
import { showText } from './page-parts';

/** The one button of the login page. It looks pressed only while the finger is on it. */
export class LoginButton {
  constructor(private readonly parent: LoginManager) {}

  init(): void {
    const element = this.find();
    const handlers = {
      touchstart: this.ontouchstart,
      touchmove: this.ontouchmove,
      touchend: this.ontouchend,
      // A mouse or a screen reader; fingers don't come to it.
      click: this.ontouchend,
    };
    for (const [type, handler] of Object.entries(handlers)) {
      element.addEventListener(type, (event) => handler.call(this, event as TouchEvent), { passive: false });
    }
  }

  ontouchstart(event: TouchEvent): void {
    event.preventDefault();
    this.look(true);
  }

  ontouchmove(event: TouchEvent): void {
    event.preventDefault();
    this.look(this.parent.testHit(this.find(), this.parent.getActiveTouch(event)));
  }

  ontouchend(event: TouchEvent): void {
    event.preventDefault();
    this.parent.onLogin();
    this.look(false);
  }

  private look(isPressed: boolean): void {
    this.find().classList.toggle(this.parent.pressedClass, isPressed);
  }

  private find(): HTMLElement {
    const element = document.querySelector<HTMLElement>(this.parent.loginBtnId);
    if (!element) {
      showText('MSG_LOGINBUTTON_MISSING');
    }
    return element as HTMLElement;
  }
}
