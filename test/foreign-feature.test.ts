import { expect, it } from 'vitest';
import { usePhone } from './phone';

const phone = usePhone();

it.each(['featureRoot', 'featureRootX'])('opens no feature of another server (%s)', async (key) => {
  const page = await phone.open('/qiv.login.android.html');
  const asked: string[] = [];
  page.on('request', (request) => asked.push(request.url()));
  const message = new Promise<string>((resolve) => {
    page.on('dialog', (dialog) => {
      resolve(dialog.message());
      dialog.accept();
    });
  });
  await page.goto(`/bootstrap.html?${key}=http://other.example/x&file=jobs.zux`);
  expect(await message).toContain('http://other.example/x');
  expect(await page.evaluate(() => qiv.vq.internal.baseDeviceReady)).not.toBe(true);
  expect(asked.filter((url) => url.includes('other.example/x/'))).toEqual([]);
});
