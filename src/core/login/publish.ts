import { LoginManager } from './login-manager';
import { displayVantrelErrorMessage, onBodyLoad, onQIVMobileNativeDialogDisplayed } from './login-page';
import { LoginAPI } from './login-settings';

declare global {
  var LoginManagerSettings: { loginBtnId: string; loginBtn_pressedClass: string; showRememberMe: boolean };
  interface QivVq {
    login: LoginManager;
  }
  interface QivApi {
    login: LoginAPI;
  }
}

window.LoginManagerSettings = {
  ...window.LoginManagerSettings,
  loginBtnId: 'div#loginButton',
  loginBtn_pressedClass: 'zux-commandButton-pressed',
  showRememberMe: false,
};
Object.assign(qiv.vq, { login: new LoginManager() });
Object.assign(qiv.vq.api, { login: new LoginAPI() });
Object.assign(window, { onBodyLoad, displayVantrelErrorMessage, onQIVMobileNativeDialogDisplayed });
console.log('qiv.vq.api.login has now been configured.');
