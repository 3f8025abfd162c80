import { Framework, level } from '../base';
import type { ELContext } from '../el/context';
import { NoChannelAvailableException } from '../util/exceptions';

type Facade = Container['internal']['device']['integration']['Security'];
// biome-ignore lint/suspicious/noExplicitAny: each function takes what it needs
type Arguments = any[];

/** What each function passes on to the native side. */
const FUNCTIONS: Record<string, (facade: Facade, args: Arguments) => void> = {
  cancelLogin: (facade) => facade.cancelLogin(),
  login: (facade, [user, password, tenant, , failure]) =>
    facade.featureLogin(user, password, tenant, failure),
  logout: (facade) => facade.featureLogout(),
  isAuthenticated: (facade) => facade.featureIsAuthenticated(),
  isConnectionMultiTenantAware: (facade, [, , , callback]) =>
    facade.featureIsConnectionMultiTenantAware(callback),
  getMultiTenantUsername: (facade, [, , , callback]) => facade.featureGetMultiTenantUsername(callback),
};

/** Publishes the security functions to the context. */
export class SecurityFunctions {
  constructor(context: ELContext) {
    for (const [name, passOn] of Object.entries(FUNCTIONS)) {
      context.setFunction('Security', name, (...args: Arguments) => {
        const facade = securityFacade();
        if (facade) {
          passOn(facade, args);
        } else {
          logUnreachable(name);
          const [, , , , failure] = args;
          failure?.(null, new NoChannelAvailableException());
        }
      });
    }
    context.setFunction('Security', 'getLoginViewInitData', getLoginViewInitData);
  }
}

function logUnreachable(name: string): void {
  const message = 'qivvq - invoking the Security command ';
  if (name === 'cancelLogin') {
    console.log(message);
  } else {
    Framework.logp(level.FINE, 'Security', name, message);
  }
}

function getLoginViewInitData(...[, , , success, failure]: Arguments): void {
  Framework.logp(level.FINE, 'Security', 'getLoginViewInitData', 'invoking security command.');
  try {
    (securityFacade() as Facade).getLoginViewInitData(success, failure);
  } catch (error) {
    const message = `Security.getLoginViewInitData was not invoked (error=${error})`;
    Framework.logp(level.WARNING, 'Security', 'getLoginViewInitData', message);
    failure?.(null, error);
  }
}

function securityFacade(): Facade | undefined {
  const { container } = window as { container?: Container };
  return container?.internal?.device?.integration?.Security;
}
