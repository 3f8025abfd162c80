/*
 * Creates further toolkit objects in a page that shows a bar chart, then adds up the gzipped
 * scripts that the built resource list names for the bridge and that chart.
 */
import { readFileSync } from 'node:fs';
import { gzipSync } from 'node:zlib';
import { expect, it } from 'vitest';
import { usePhone } from './phone';

const phone = usePhone();

it('brings little for a bar chart, and the rest when it is asked for', async () => {
  const page = await phone.open('/bootstrap.html?featureRoot=/samples&file=week.zux');
  await page.locator('svg').first().waitFor();
  // Passed as a string, so the class names are looked up in the page and need no TypeScript
  // declarations.
  const names = await page.evaluate(`(() => {
    const context = new HyvSvgContext(document.querySelector('svg'));
    const bar = new HyvScrollbar(context, 0, 0, 20, 200, false);
    const legendParts = [HyvHandle, HyvScrollableLegend].map(HyvObj.getTypeName);
    return [bar.getTypeName(), ...legendParts, HyvStyleUtils.superclass === HyvObj.prototype];
  })()`);
  expect(names).toEqual(['HyvScrollbar', 'HyvHandle', 'HyvScrollableLegend', true]);

  const tags = JSON.parse(readFileSync('dist/www/js/zux-resources.json', 'utf8'));
  const { '*': bridge, barChart } = tags['http://qiv.example/qiv/vq/zux/hyv'];
  const own = [...bridge.js, ...barChart.js].filter(
    (path) => path.includes('hyv') || path.includes('toolkit'),
  );
  const sizes = own.map((path) => gzipSync(readFileSync(`dist/www/${path}`)).length);
  // Checked first, since a path that no longer matches the filter would make the sum look smaller.
  expect(sizes).toHaveLength(6);
  expect(sizes.reduce((sum, size) => sum + size)).toBeLessThan(124_500);
});
