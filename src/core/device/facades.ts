import type { Failure, JavaMethodRequest, Success } from '../../core';
import { Framework, level } from '../base';
import { BridgeRequest } from './bridge-request';
import { GetFunctionName, nameForGood } from './callback-names';

type Callable = (...args: unknown[]) => unknown;

const nothing = () => {};

/** The way to the Java side. It never throws: a call that can't even be made is said in an alert. */
export class QIVMobileJava {
  invoke(request: JavaMethodRequest, successes: Success[], failures: Failure[]): void {
    try {
      new BridgeRequest(request, successes, failures).execute();
    } catch (error) {
      const call = `${request.classname}:${request.method}`;
      alert(`QIVMobileJava.invoke - error=${error} for request = ${call}`);
      const message = `Error creating nd executing BridgeRequest error = ${error} for request = ${call}`;
      Framework.logp(level.SEVERE, 'device.integration', 'invoke', message);
    }
  }
}

export class QIVMobileSecurity {
  /** The native side takes over when the user is signed in; only a failure is told. */
  featureLogin(user: string, password: string, tenant: string, failure: Callable = nothing): void {
    const log = (outcome: string) =>
      Framework.logp(level.FINE, 'device.integration', 'featureLogin', `featureLogin ${outcome}`);
    const fail: Callable = (...answer) => {
      log('failed');
      failure(...answer);
    };
    send('QIVMobileSecurity', 'login', [user, password, tenant], () => log('successful'), fail);
  }

  featureLogout(): void {
    send('QIVMobileSecurity', 'logout', [], nothing, nothing);
  }

  featureIsAuthenticated(): void {
    send('QIVMobileSecurity', 'isAuthenticated', [], nothing, nothing);
  }

  cancelLogin(): void {
    send('QIVMobileSecurity', 'cancelLogin', [], nothing, nothing);
  }

  featureIsConnectionMultiTenantAware(callback: Callable): void {
    send('QIVMobileSecurity', 'isConnectionMultiTenantAware', [], callback, nothing);
  }

  featureGetMultiTenantUsername(callback: Callable): void {
    send('QIVMobileSecurity', 'getMultiTenantUsername', [], callback, nothing);
  }

  getLoginViewInitData(success: Callable, failure: Callable): void {
    send('QIVMobileSecurity', 'getLoginViewInitData', [GetFunctionName(success)], success, failure);
  }
}

export class QIVMobileFeatures {
  /** The handler hears every activation, not just the first. */
  registerActivationHandler(handler: Callable, errorCallback: Callable): void {
    send('QIVMobileFeatures', 'registerActivationHandler', [nameForGood(handler)], nothing, errorCallback);
  }
}

/** Asks for the scripts and style sheets that the feature brings for all of its pages. */
export function getZuxIncludeList(success: (list: unknown) => void, failure: (error: unknown) => void): void {
  const request = new BridgeRequest(
    { params: [] },
    (_request, list) => success(list),
    (_request, error) => failure(error),
    'QIVMobileShell',
    'getZuxIncludeList',
  );
  request.execute();
}

function send(
  service: string,
  action: string,
  params: unknown[],
  success: Callable,
  failure: Callable,
): void {
  new BridgeRequest({ params }, success, failure, service, action).execute();
}
