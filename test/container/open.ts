import type { Page } from 'playwright';
import { type Phone, serveFeature } from '../phone';

declare global {
  /** How tests rule the container. */
  var javaSide: {
    /** How long an answer takes on its way to the page, in milliseconds. */
    delay: number;
    /** How long after that it tells of what has changed. */
    newsDelay: number;
    /** The methods that fail. */
    refused: string[];
    /** Those that raise no events. */
    plainBeans: string[];
    /** The Java methods that the page has called, with their classes. */
    calls: string[];
    /** What the phone's services have answered, with the ids of the requests. */
    answers: unknown[];
    push(event: object): void;
  };
}

/** Opens a page in the container of another make, as a part of the sample or of a feature of these files in "/samples/own". */
export async function openInContainer(
  phone: Phone,
  address: string,
  files?: Record<string, string>,
): Promise<Page> {
  const page = await phone.open('/qiv.login.android.html');
  await page.route('**/js/phone-bridge.js', (route) =>
    route.fulfill({ path: 'test/container/phone-bridge.js' }),
  );
  if (files) {
    await serveFeature(page, '/samples/own', files);
  }
  await page.goto(address);
  return page;
}
