import type { Page } from 'playwright';
import { Meter } from './measure';
import { showsItsPage } from './start';

const megabytes = (bytes: number) => `${(bytes / 1024 / 1024).toFixed(1)} MB`;

/** What is held after changes from a page to the next and back. The first ones fill the caches. */
export async function measurePageChanges(
  open: (path: string) => Promise<Page>,
  path: string,
): Promise<string> {
  const page = await open(path);
  await showsItsPage(page);
  const meter = await Meter.on(page);
  const thereAndBack = async (times: number) => {
    for (let i = 0; i < times; i++) {
      await page.locator('.zux-listItem').first().tap();
      await page.locator('.zux-commandButton-back').first().tap();
      await page.locator('.zux-listItem').first().waitFor();
    }
    return meter.heap();
  };
  const before = await thereAndBack(10);
  const after = await thereAndBack(10);
  await page.context().close();
  return `${megabytes(before)} before and ${megabytes(after)} after ten page changes there and back`;
}
