import { Framework, level } from '../base';
import type { ELContext } from '../el/context';

type Operation = (...args: unknown[]) => void;

/** Which of the arguments, and under what name, each function passes to the native side. */
const FUNCTIONS: Record<string, { target: string; from: number; count: number }> = {
  cancelLogin: { target: 'cancelLogin', from: 0, count: 0 },
  login: { target: 'featureLogin', from: 0, count: 3 },
  logout: { target: 'featureLogout', from: 0, count: 0 },
  isAuthenticated: { target: 'featureIsAuthenticated', from: 0, count: 0 },
  isConnectionMultiTenantAware: { target: 'featureIsConnectionMultiTenantAware', from: 3, count: 1 },
  getMultiTenantUsername: { target: 'featureGetMultiTenantUsername', from: 3, count: 1 },
};

/** Publishes the security functions to the context. */
export class SecurityFunctions {
  constructor(context: ELContext) {
    for (const [name, { target, from, count }] of Object.entries(FUNCTIONS)) {
      context.setFunction('Security', name, (...args: unknown[]) => {
        const facade = securityFacade();
        if (facade) {
          facade[target](...args.slice(from, from + count));
        } else {
          Framework.logp(level.FINE, 'Security', name, 'qivvq - invoking the Security command ');
        }
      });
    }
    context.setFunction('Security', 'getLoginViewInitData', getLoginViewInitData);
  }
}

function getLoginViewInitData(_1: unknown, _2: unknown, _3: unknown, ...callbacks: unknown[]): void {
  Framework.logp(level.FINE, 'Security', 'getLoginViewInitData', 'invoking security command.');
  try {
    (securityFacade() as Record<string, Operation>).getLoginViewInitData(...callbacks.slice(0, 2));
  } catch (error) {
    const message = `Security.getLoginViewInitData was not invoked (error=${error})`;
    Framework.logp(level.WARNING, 'Security', 'getLoginViewInitData', message);
  }
}

function securityFacade(): Record<string, Operation> | undefined {
  const { container } = window as { container?: typeof window.container };
  return container?.internal?.device?.integration?.Security as unknown as Record<string, Operation>;
}
