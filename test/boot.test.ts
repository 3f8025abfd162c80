import { existsSync } from 'node:fs';
import { expect, it } from 'vitest';
import { samplePage } from '../build/server';
import { usePhone } from './phone';

const phone = usePhone();

it('boots the login page', async () => {
  const page = await phone.open('/qiv.login.android.html');
  const log = await page.evaluate(() => qiv_base_success_log);
  expect(log).toContain('Successfully loaded script js/qiv.core.js');
  expect(await page.locator('#BaseLoadErrorBox').count()).toBe(0);
});

it.skipIf(!existsSync('src/runtime/boot'))('boots a feature and shows its first page', async () => {
  const page = await phone.open(samplePage);
  await page.getByText('Today', { exact: true }).waitFor();
  const scripts = await page.evaluate(() =>
    performance.getEntriesByType('resource').flatMap(({ name }) => /\/js\/(.+\.js)$/.exec(name)?.[1] ?? []),
  );
  expect(scripts).toEqual(['qiv.base.js', 'first-page.js', 'phone-bridge.js']);
});
