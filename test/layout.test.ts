import { expect, it } from 'vitest';
import { samplePage } from '../build/server';
import { usePhone } from './phone';

const phone = usePhone();

it('keeps the OK of a long message in sight when the phone is turned', async () => {
  const page = await phone.open(samplePage);
  await page.getByText('Leaking radiator').first().waitFor();
  await page.evaluate(() => qiv.vq.api.zux.addMessage('error', 'The visit is not saved. '.repeat(40)));
  const ok = page.getByText('OK', { exact: true });
  for (const [width, height] of [
    [390, 700],
    [700, 320],
  ]) {
    await page.setViewportSize({ width, height });
    const { y, height: size } = (await ok.boundingBox())!;
    expect(y + size).toBeLessThan(height);
  }
  await ok.tap();
  await ok.waitFor({ state: 'detached' });
});
