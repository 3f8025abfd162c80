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

it.each(['setBeanDefinitions', 'setContext'])(
  'says so when %s gets no answer, and goes on with a late one',
  async (method) => {
    const page = await phone.open('/qiv.login.android.html');
    await page.clock.install();
    await page.addInitScript((lost) => {
      document.addEventListener('deviceready', () => {
        const { exec } = phoneBridge;
        phoneBridge.exec = (...args) => {
          if (JSON.stringify(args).includes(lost)) {
            phoneBridge.exec = exec;
            Object.assign(window, { answerLate: () => exec(...args) });
          } else {
            exec(...args);
          }
        };
      });
    }, method);
    await page.goto(samplePage);
    await page.waitForFunction('window.answerLate');
    // The phone has slept.
    await page.clock.fastForward('01:00:00');
    expect(await page.getByRole('alertdialog').count()).toBe(0);
    await page.clock.runFor(10_000);
    await page.getByText('There was no answer.').waitFor();
    await page.clock.runFor(1000);
    await page.getByRole('button', { name: 'OK' }).tap();
    await page.evaluate('answerLate()');
    await page.getByText('Today', { exact: true }).waitFor();
  },
);
