import { namespace } from '../base';
import { bridgeFailureCallback, bridgeSuccessCallback } from './answers';
import { BridgeRequest } from './bridge-request';
import * as callbackNames from './callback-names';
import { deviceRequests } from './device-requests';
import * as deviceServices from './device-services';
import { getZuxIncludeList, QIVMobileFeatures, QIVMobileJava, QIVMobileSecurity } from './facades';
import { OutstandingRequestList } from './outstanding-requests';
import type { BridgeRequestType, DeviceRequests, DeviceServices, Integration } from './signatures';

const integration = {
  vmchannel: new QIVMobileJava(),
  Security: new QIVMobileSecurity(),
  Features: new QIVMobileFeatures(),
  getZuxIncludeList,
  getQivvqBridge,
  bridgeSuccessCallback,
  bridgeFailureCallback,
} satisfies Integration;
const services: DeviceServices = deviceServices;
const requests: DeviceRequests = deviceRequests;

declare global {
  interface QivApi extends DeviceServices {}
  interface QivInternalApi extends DeviceRequests {}
  interface Container {
    internal: { device: { integration: typeof integration } };
  }
  interface Qiv {
    /** Tells the boot that the page runs on a device. */
    br?: string;
  }
  interface QivVq {
    Features: QIVMobileFeatures;
  }
  interface QivInternal {
    processingRequestQueue: OutstandingRequestList;
  }
  interface QivInternalDi {
    api: Record<string, unknown>;
    BridgeRequest: BridgeRequestType;
  }
  /** What the native side reaches the page's integration by. */
  var container: Container;
  var containerInternalRoot: () => typeof integration;
  var containerInternalRootDescription: () => string;
  var getQivvqApiRoot: () => Record<string, unknown>;
  /** Functions without a name of their own that the native side may call. */
  var _anomFunkMap: Record<string, (...args: unknown[]) => unknown>;
  var _anomFunkMapNextId: number;
  var GetFunctionName: typeof callbackNames.GetFunctionName;
  var anomToNameFunk: typeof callbackNames.anomToNameFunk;
}

function getQivvqBridge(): unknown {
  const { phoneBridge } = window as { phoneBridge?: unknown };
  if (!phoneBridge) {
    alert('Bridge is undefined.');
  }
  return phoneBridge ?? null;
}

const root = 'container.internal.device.integration';
const api = namespace('qiv.vq.internal.di.api');
Object.assign(namespace(root), integration);
Object.assign(qiv.vq.api, services);
Object.assign(qiv.vq.internal.api, requests);
Object.assign(qiv.vq, { Features: integration.Features });
Object.assign(qiv.vq.internal, { processingRequestQueue: new OutstandingRequestList() });
qiv.vq.internal.di.BridgeRequest = BridgeRequest;
window.containerInternalRoot ??= () => window.container.internal.device.integration;
window.containerInternalRootDescription ??= () => root;
window.getQivvqApiRoot = () => api as Record<string, unknown>;
window._anomFunkMap ??= {};
window._anomFunkMapNextId ??= 0;
window.GetFunctionName ??= callbackNames.GetFunctionName;
window.anomToNameFunk ??= callbackNames.anomToNameFunk;
qiv.br = 'RUNNING ON A BRIDGE DEVICE';
