import { getInfoString } from '../base';

type Callback = (answer: unknown) => void;

export interface EmailOptions {
  /** Lists with commas between the entries. */
  attachments?: string;
  mimeTypes?: string;
  [field: string]: unknown;
}

/** Java's null comes as a record. */
const count = (list: unknown) => (typeof list === 'string' && list ? list.split(',').length : 0);

/** Without a failure callback a list of types that doesn't fit is sent all the same. */
export function sendEmail(options?: EmailOptions | null, success?: Callback, failure?: Callback): void {
  const types = count(options?.mimeTypes);
  const attachments = count(options?.attachments);
  if (types > 0 && types !== attachments && failure) {
    const key = 'ERR_MIMETYPES_NOTEQUAL_ATTACHMENTS';
    failure(getInfoString(qiv.vq.resource.QIVErrorBundleName, key, types, attachments));
    return;
  }
  window.phoneBridge.exec(success as Callback, failure as Callback, 'QIVMobileMessaging', 'sendEmail', [
    options,
  ]);
}

export function sendSMS(options?: unknown, success?: Callback, failure?: Callback): void {
  window.phoneBridge.exec(success as Callback, failure as Callback, 'QIVMobileMessaging', 'sendSMS', [
    options,
  ]);
}

export function getDeviceProperties(success: Callback, failure: Callback): void {
  window.phoneBridge.exec(success, failure, 'QIVMobileDeviceProperties', 'getDeviceProperties', []);
}
