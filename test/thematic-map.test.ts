/*
 * Taps the middle of the DEU label, waits for that country's text, then drags 60 pixels to the
 * right.
 */
import { expect, it } from 'vitest';
import { drag, usePhone } from './phone';

const phone = usePhone();

it('tells of the country that is tapped, and follows the finger', async () => {
  const page = await phone.open('/bootstrap.html?featureRoot=/samples&file=regions.zux');
  const name = page.locator('#regions text', { hasText: /^DEU$/ });
  const { x, y, width, height } = (await name.boundingBox())!;
  const [left, top] = [x + width / 2, y + height / 2];
  await page.touchscreen.tap(left, top);
  await page.getByText('Germany: 365 jobs').waitFor();

  await drag(page, { x: left, y: top }, { x: left + 60, y: top });
  // Polled, because the label may arrive later than the finger, and rounded against fractions of a
  // pixel.
  await expect.poll(async () => Math.round((await name.boundingBox())!.x - x)).toBe(60);
});
