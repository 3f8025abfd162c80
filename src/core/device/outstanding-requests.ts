import { Framework, level } from '../base';
import type { BridgeRequest } from './bridge-request';

/** The requests that wait for their first answer. One that is never answered stays. */
export class OutstandingRequestList {
  private readonly requests = new Map<string, BridgeRequest>();
  private nextId = 500;

  getUniqueRequestId(): string {
    return `CR-${++this.nextId}`;
  }

  insert(request: BridgeRequest): void {
    this.requests.set(request.requestId, request);
  }

  getRequest(id: string): BridgeRequest | undefined {
    return this.requests.get(id);
  }

  remove(id: string): BridgeRequest | undefined {
    const request = this.requests.get(id);
    this.requests.delete(id);
    if (!request) {
      logFault(`ERROR in Outstanding Request List [${id}] is not found.`);
    } else if (request.requestId !== id) {
      logFault(
        `ERROR in Outstanding Request List queue[${id}]/${request.timestamp} is not ${request.requestId}`,
      );
    }
    return request;
  }

  /** For whoever looks for a call that never came back. */
  showQueue(): string {
    const entries = [...this.requests].map(
      ([id, { requestId, timestamp }]) => `${id}:${requestId}:"${timestamp}" `,
    );
    return ` queue:${entries.length}= [ ${entries.join('')}]`;
  }
}

function logFault(fault: string): void {
  Framework.logp(level.SEVERE, 'device.integration', 'remove', `Error remvoving BridgeRequest: ${fault}`);
}
