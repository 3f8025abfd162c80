import { answerJavaCall } from './java-calls';
import { model } from './model';

/** Sign-in data of a feature that is tried out; a real container knows its own. */
const account = {
  isAppLevelLogin: true,
  applicationName: 'Sample application',
  featureName: 'Sample feature',
  currentUsername: '',
  connectionName: 'sample',
};

/** The native plugins: service -> action -> what it answers. */
const SERVICES: Record<string, Record<string, (request: never) => unknown>> = {
  QIVMobileShell: {
    invokeJavaMethod: answerJavaCall,
    getZuxIncludeList: () => model.definition.includes,
  },
  QIVMobileSecurity: {
    getLoginViewInitData: () => [account],
    login: ({ params: [user] }: { params: string[] }) => {
      (window as { displayVantrelErrorMessage?(text: string): void }).displayVantrelErrorMessage?.(
        `No account for ${user} on this device.`,
      );
    },
    logout: () => null,
    isAuthenticated: () => false,
    cancelLogin: () => null,
    isConnectionMultiTenantAware: () => false,
    getMultiTenantUsername: () => account.currentUsername,
  },
  QIVMobileFeatures: { registerActivationHandler: () => null },
  QIVMobileMessaging: { sendEmail: () => 'sent', sendSMS: () => 'sent' },
  QIVMobileDeviceProperties: {
    getDeviceProperties: () => ({ device: { model: 'Web view', platform: navigator.platform } }),
  },
};

export async function callService(service: string, action: string, [request]: unknown[]): Promise<unknown> {
  const plugin = SERVICES[service]?.[action];
  if (!plugin) {
    throw new Error(`There is no ${action} in ${service}`);
  }
  return plugin(request as never);
}
