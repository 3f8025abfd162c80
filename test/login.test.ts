/*
 * Drives the login page in a phone-like Chromium with taps and keys, and judges it by the texts of
 * its dialogs, the calls that reach phoneBridge.exec and the cover shown during loading. Dialog
 * texts are collected in a list and polled, because they arrive some time after the key or tap
 * that causes them. Within a test the steps build on each other: what an earlier step has typed,
 * patched or shown is still there for the later ones.
 */
import { expect, it } from 'vitest';
import type {} from '../src/core/device/publish';
import type {} from '../src/core/login/publish';
import type {} from '../src/platform/container';
import { openInContainer } from './container/open';
import { usePhone } from './phone';

const phone = usePhone();

it('signs in with what the user has typed', async () => {
  const page = await phone.open('/qiv.login.android.html');
  const said: string[] = [];
  // With a listener in place Playwright no longer closes dialogs by itself; one that is left open
  // would block the page and the steps after it.
  page.on('dialog', (dialog) => {
    said.push(dialog.message());
    dialog.accept();
  });
  const busy = page.locator('#zux-loading.showing');
  const button = page.getByRole('button', { name: 'Login' });
  await page.getByText('Sample application').waitFor();
  await page.evaluate(() => {
    const { exec } = phoneBridge;
    const calls: unknown[] = [];
    // The list hangs on window so that evaluate('calls') finds it by name later on.
    Object.assign(window, { calls });
    // Leaves out the two callbacks and records service, action and arguments; the call is then
    // passed on, so that real answers still come.
    phoneBridge.exec = (...args) => {
      calls.push(args.slice(2));
      exec(...args);
    };
  });

  const refusal = 'Error: You must enter username and password.';
  await button.tap();
  await expect.poll(() => said).toEqual([refusal]);
  // Enter has to take the same way as the tap, so the same refusal is expected a second time.
  await button.press('Enter');
  await expect.poll(() => said).toEqual([refusal, refusal]);
  // Both refusals were given before anything went to the bridge.
  expect(await page.evaluate('calls')).toEqual([]);
  await page.getByText('Username').tap();
  await page.keyboard.type('ann');
  await page.getByText('Password').tap();
  await page.keyboard.type('Secret 1');
  // A key that is held down repeats itself.
  for (let press = 0; press < 5; press++) {
    // Playwright marks a second down without an up in between as a repeat, so this is one press
    // and four repeats.
    await page.keyboard.down('Enter');
  }
  // Index 2, as the two refusals above fill 0 and 1.
  await expect.poll(() => said[2]).toBe('No account for ann on this device.');
  // Compares the whole list: the five key events may lead to a single call only.
  expect(await page.evaluate('calls')).toEqual([
    ['QIVMobileSecurity', 'login', [{ params: ['ann', 'Frperg 1', ''] }]],
  ]);
  expect(await busy.count()).toBe(0);

  // The native side may also call the callback by its name: what is typed stays.
  await page.evaluate(() => Object.values(window._anomFunkMap)[0](null, [{ currentUsername: 'bo' }]));
  // The answer names another user, 'bo', and still must not empty the field.
  expect(await page.getByLabel('Password').inputValue()).toBe('Secret 1');
  expect(await page.locator('#rememberMePanel').isVisible()).toBe(false);
  // The panel is hidden until this call; after it, a tap on the label ticks the box and a blank on
  // the box clears it again.
  await page.evaluate(() => qiv.vq.login.showRememberMe());
  await page.getByText('Remember me').tap();
  expect(await page.evaluate(() => qiv.vq.login.getRememberMe())).toBe(true);
  await page.getByRole('checkbox').press(' ');
  expect(await page.evaluate(() => qiv.vq.login.getRememberMe())).toBe(false);
});

it('uncovers the page when the sign-in fails, and says so once', async () => {
  const page = await phone.open('/qiv.login.android.html');
  const said: string[] = [];
  page.on('dialog', (dialog) => {
    said.push(dialog.message());
    dialog.accept();
  });
  await page.getByText('Sample application').waitFor();
  await page.getByLabel('Username').fill('ann');
  await page.getByLabel('Password').fill('Secret 1');
  // Each row has a script that breaks something and a part of the message expected then. The order
  // counts: the fourth row puts container.internal aside in window.kept, and the fifth brings it
  // back from there before it removes the bridge.
  const failures = [
    ["phoneBridge.exec = (succeed, fail) => fail('no network')", 'login.  Error: no network'],
    ["phoneBridge.exec = () => { throw new Error('out of memory') }", 'login.  Error: out of memory'],
    [
      "phoneBridge.exec = (succeed, fail) => fail({ '.type': 'java.io.IOException', message: { '.null': true } })",
      'login.  Error: java.io.IOException',
    ],
    ['window.kept = container.internal; delete container.internal', 'Operation not supported'],
    ['container.internal = kept; delete window.phoneBridge', 'Bridge has not been properly included'],
  ];
  for (const [breakIt, message] of failures) {
    // Empties the list in place, since the listener goes on pushing to this very array.
    said.length = 0;
    await page.evaluate(breakIt);
    await page.getByRole('button', { name: 'Login' }).tap();
    await expect.poll(() => said).toEqual([expect.stringContaining(message)]);
    // Waits for 'attached', as the default is to wait until an element is visible, which a hidden
    // cover never is.
    await page.locator('#zux-loading.hidden').waitFor({ state: 'attached' });
  }
});

it('keeps what is typed when the phone comes back, and leaves it to the container to tell of a refusal', async () => {
  const address = '/qiv.login.android.html?featureRoot=/samples/own';
  const page = await openInContainer(phone, address, { 'model.js': '' });
  const said: string[] = [];
  page.on('dialog', (dialog) => {
    said.push(dialog.message());
    dialog.accept();
  });
  await page.getByText('Desk').waitFor();
  const fields = [page.getByLabel('Username'), page.getByLabel('Password')];
  const read = () => Promise.all(fields.map((field) => field.inputValue()));
  expect(await read()).toEqual(['', '']);
  await fields[0].fill('ann');
  await fields[1].fill('Secret 1');
  // Tells the filled page once more that the device is ready; neither field may be emptied by
  // that.
  await page.evaluate(() => document.dispatchEvent(new Event('deviceready')));
  await page.getByRole('button', { name: 'Login' }).tap();
  await expect.poll(() => said).toEqual(['The password is wrong.']);
  // The poll above is content as soon as the first message is there; a second one gets time to
  // turn up before the count.
  await page.waitForTimeout(1200);
  expect([said.length, await read()]).toEqual([1, ['ann', 'Secret 1']]);
});

it('asks again when the phone comes back before there was an answer', async () => {
  // The script puts in an exec that swallows one call and then restores the real one, so the first
  // question stays without an answer and the next one gets through.
  const page = await openInContainer(phone, '/qiv.login.android.html?featureRoot=/samples/own', {
    'model.js': `
      const { exec } = phoneBridge;
      phoneBridge.exec = () => {
        phoneBridge.exec = exec;
      };`,
  });
  // The cover shows that the page is still waiting; only then is the second deviceready sent.
  await page.locator('#zux-loading.showing').waitFor();
  await page.evaluate(() => document.dispatchEvent(new Event('deviceready')));
  await page.getByText('Desk').waitFor();
  await page.locator('#zux-loading.hidden').waitFor({ state: 'attached' });
});

it('works without "Remember me", and tells scripts again what the container has said', async () => {
  const page = await phone.open('/qiv.login.android.html');
  // The first opening has already loaded the page, so the changed markup takes effect with the
  // reload below.
  await page.route('**/qiv.login.android.html', async (route) => {
    const body = await (await route.fetch()).text();
    // For example id="rememberMePanel" becomes class="Panel", so that a search by these ids finds
    // nothing.
    await route.fulfill({ body: body.replace(/id="rememberMe/g, 'class="') });
  });
  await page.reload();
  await page.getByText('Sample application').waitFor();
  // Both callbacks settle the promise with all their arguments, so a failure shows up in the
  // comparison instead of hanging.
  const ask = () =>
    new Promise<unknown[]>((answer) =>
      qiv.vq.login.init(
        (...all) => answer(all),
        (...all) => answer(all),
      ),
    );
  expect((await page.evaluate(ask))[1]).toEqual([expect.objectContaining({ isAppLevelLogin: true })]);
});
