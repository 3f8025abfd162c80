import { expect, it } from 'vitest';
import { usePhone } from './phone';

const phone = usePhone();

it('tells of the country that is tapped, and follows the finger', async () => {
  const page = await phone.open('/bootstrap.html?featureRoot=/samples&file=regions.zux');
  const name = page.locator('#regions text', { hasText: /^DEU$/ });
  const { x, y, width, height } = (await name.boundingBox())!;
  const [left, top] = [x + width / 2, y + height / 2];
  await page.touchscreen.tap(left, top);
  await page.getByText('Germany: 365 jobs').waitFor();

  const session = await page.context().newCDPSession(page);
  const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', ...distance: number[]) =>
    session.send('Input.dispatchTouchEvent', {
      type,
      touchPoints: distance.map((moved) => ({ x: left + moved, y: top })),
    });
  await touch('touchStart', 0);
  for (const moved of [20, 40, 60]) {
    await touch('touchMove', moved);
  }
  await touch('touchEnd');
  await expect.poll(async () => Math.round((await name.boundingBox())!.x - x)).toBe(60);
});
