import { it } from 'vitest';
import { samplePage } from '../build/server';
import type {} from '../src/platform/container';
import { usePhone } from './phone';

const phone = usePhone();

it('leads from page to page and shows what the model pushes', async () => {
  const page = await phone.open(samplePage);
  const see = (text: string) => page.getByText(text, { exact: true }).waitFor();
  const tap = (text: string) => page.getByRole('button', { name: text }).tap();

  await see('Open jobs');
  await see('3');
  await page.evaluate(() => {
    const { model } = phoneBridge;
    model.change(() => {
      model.variable('today').openJobs = 2;
    });
  });
  await see('2');
  await tap('Next job');
  await see('Read the meters in the east wing');
  await tap('Back');
  await see('2');
  await tap('Next job');
  await tap('Done');
  await see('1');
});
