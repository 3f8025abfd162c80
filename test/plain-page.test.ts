/*
 * Loads the toolkit's scripts alone into a bare page with one svg element and works its drawings
 * by keyboard and mouse. Each test adds a script that draws and leaves its constants, such as
 * draw, heard and context, in the page, where later scripts and evaluate calls reach them by name.
 * Charts are checked by the focused element, by what is visible, or by the events their host has
 * heard.
 */
import { expect, it } from 'vitest';
import { usePhone } from './phone';

const phone = usePhone();

/** Any file of the product makes a page that has nothing of the runtime. */
async function openPage() {
  // Gives the page the server's address, which setContent keeps, so that the script paths below
  // can be resolved.
  const page = await phone.open('/js/zux-resources.json');
  await page.setContent('<svg xmlns="http://www.w3.org/2000/svg" width="400" height="300"></svg>');
  for (const name of ['HyvToolkit', 'HyvSvgToolkit', 'HyvAxis', 'HyvLegend', 'HyvChart']) {
    // Awaited one by one, so the scripts run in the order of the list.
    await page.addScriptTag({ url: `/js/toolkit/${name}.js` });
  }
  return page;
}

it('draws on a page without the runtime, where keys press what is drawn and stay there', async () => {
  const page = await openPage();
  const content = `
    const context = new HyvSvgContext(document.querySelector('svg'));
    const options = { chart: { type: 'pie', dataSelection: 'single', hideAndShowBehavior: 'withRescale' } };
    const chart = HyvChart.newInstance(context, null, null, options);
    context.getStage().addChild(chart);
    chart.setHyperlink({ destination: 'more.html' });
    const draw = (jobs) => {
      const series = Object.entries(jobs).map(([name, y]) => ({ name, data: [{ y }] }));
      chart.render({ groups: ['Mon'], series }, 400, 300);
    };
    draw({ Pumps: 3, Valves: 1 });
  `;
  await page.addScriptTag({ content });
  // Tells which element has the focus after the keys, by its label up to the first semicolon, and
  // whether it is pressed.
  const press = async (...keys: string[]) => {
    for (const key of keys) {
      await page.keyboard.press(key);
    }
    return page.evaluate(() => {
      const { ariaLabel, ariaPressed } = document.activeElement as Element;
      return [ariaLabel?.split(';')[0], ariaPressed];
    });
  };
  expect(await press('Tab', 'Enter')).toEqual(['Pumps', 'false']);
  // Draws anew without a key in between: the next key can only reach 'Pumps' if the focus has
  // survived the drawing.
  await page.evaluate('draw({ Pumps: 3, Valves: 2 })');
  expect(await press('Space')).toEqual(['Pumps', 'true']);
  // Two steps on, the focus is on an entry for the series, no longer on the slice itself.
  expect(await press('Tab', 'Tab', 'Enter')).toEqual(['Series: Pumps', 'true']);
  // Again the focus has to outlast new data, this time on the entry.
  await page.evaluate('draw({ Pumps: 5, Valves: 2 })');
  expect(await press('Enter')).toEqual(['Series: Pumps', 'true']);
});

/** Bars for a mouse, and what their host hears. */
const drawBars = (behavior: string) => `
  Object.defineProperty(navigator, 'userAgent', { value: 'AppleWebKit/537.36 Chrome/120.0.0.0' });
  const context = new HyvSvgContext(document.querySelector('svg'));
  const heard = [];
  const options = { chart: { type: 'bar', dataSelection: 'single', rolloverBehavior: '${behavior}' } };
  const chart = HyvChart.newInstance(context, (event) => heard.push(event.getType()), null, options);
  context.getStage().addChild(chart);
  const series = ['Pumps', 'Valves', 'Pipes'].map((name) => ({ name, data: [4, 5, 6] }));
  chart.render({ groups: ['May', 'June', 'July'], series }, 400, 300);
`;

it('frames a bar and tells its value as long as the mouse is on it, and selects it by a click, also where that hurries', async () => {
  const page = await openPage();
  await page.addScriptTag({ content: drawBars('none') });
  // Recognizes the frame of a bar by its stroke width, so a change of that width has to be made
  // here too.
  const countFrames = () => page.locator('polygon[stroke-width="1.5"]').count();
  await page.mouse.move(320, 250);
  // Leaves the bars in small steps; a frame that was drawn on the way must be gone at the end.
  await page.mouse.move(5, 280, { steps: 5 });
  expect(await countFrames()).toBe(0);
  await page.mouse.move(280, 250);
  expect(await countFrames()).toBe(1);
  expect(await page.getByText('Group: July').isVisible()).toBe(true);
  // Moves with just one position in between, so the mouse is pressed right after it arrives. No
  // bar is clicked twice in a row.
  for (const x of [60, 200, 280, 60, 200, 280]) {
    await page.mouse.move(x, 250, { steps: 2 });
    await page.mouse.down();
    await page.mouse.up();
  }
  // Six clicks, six events: with the behavior 'none', moving over the bars adds nothing to the
  // list.
  expect(await page.evaluate('heard.length')).toBe(6);
});

it('tells once that the mouse has come to what then comes to the front, and hears its clicks', async () => {
  const page = await openPage();
  await page.addScriptTag({ content: drawBars('dim') });
  // 60 and 62 are on the same bar, so the second move must not be told again; 5 is off the bars.
  for (const x of [60, 62, 5]) {
    await page.mouse.move(x, 250);
  }
  // Taking the events out also empties the list for the second part of the test.
  expect(await page.evaluate('heard.splice(0)')).toEqual(['categoryRollOver', 'categoryRollOut']);

  // Coming to a shelf adds it to its parent again, which puts it in front while the mouse is on
  // it; a browser may then report the mouse anew. The shelves reach from 0 to 100 and from 80 to
  // 180, so they overlap. As isSelected stays false, each click can count as a new selection.
  const content = `
    class Shelf extends HyvRect {
      isSelectable() { return true; }
      isSelected() { return false; }
      setSelected() {}
      showHoverEffect() { this.getParent().addChild(this); }
      hideHoverEffect() {}
    }
    const shelves = new HyvContainer(context);
    context.getStage().addChild(shelves);
    const manager = new HyvEventManager(context, (event) => heard.push(event.getType()));
    manager.setSelectionHandler(new HyvSelectionHandler('single'));
    manager.addListeners(shelves);
    for (const x of [0, 80]) {
      const shelf = new Shelf(context, x, 0, 100, 300);
      shelf.setFill(new HyvSolidFill('red'));
      shelves.addChild(shelf);
      manager.associate(shelf, shelf);
    }
  `;
  await page.addScriptTag({ content });
  // 50 lies on the first shelf alone and 150 on the second alone, so the overlap does not decide
  // which one is hit.
  await page.mouse.click(50, 50);
  await page.mouse.click(150, 50);
  expect(await page.evaluate('heard')).toEqual(['selection', 'selection']);
});
