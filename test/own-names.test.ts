/*
 * Guards the names that applications may use when they extend the toolkit's drawing classes. The
 * first test searches the TypeScript source for private members without an underscore; the second
 * loads the built scripts into a page and looks at live objects, which shows also names that the
 * source search does not cover. A failure gives the names themselves.
 */
import { readdirSync, readFileSync } from 'node:fs';
import { expect, it } from 'vitest';
import { usePhone } from './phone';

const phone = usePhone();

/** The words that classes of drawings publish as names. A new one belongs here only if scripts are told of it. */
const PUBLISHED =
  `action add alpha associate bold bubbles button cancelable clone color concat constructor contains destroy
  detail drill equals explode format group grow h id identifier index init initialize intersects invert italic
  legend locale log merge move msg name parse pause perf play refresh release render repeat reset rotate scale
  selection series show size skew stamp start stop swap target text tooltip touch translate type underline
  undrill update value view w x y`.split(/\s+/);

it('the classes of drawings leave all names without an underscore to those who extend them', () => {
  const code = readdirSync('src/toolkit', { recursive: true, encoding: 'utf8' })
    .filter((file) => file.endsWith('.ts'))
    .map((file) => readFileSync(`src/toolkit/${file}`, 'utf8'))
    .join('\n');
  // A class ends at the first brace that starts a line, so this relies on nested code being
  // indented.
  const classes = [...code.matchAll(/\bclass (\w+)\b.*?^}/gms)];
  // Nobody extends a class that drawings only use.
  const extended = classes.filter(([, name]) => /^Hyv/.test(name) || code.includes(`extends ${name}`));
  // Takes a name that starts with a letter, after further modifiers if there are any: 'private
  // readonly size = 1' in HyvBar gives 'HyvBar#size', while '_size' does not match.
  const taken = extended.flatMap(([body, type]) =>
    [...body.matchAll(/\bprivate (?:[a-z]+ )*(?!constructor)([A-Za-z]\w*)\b(?= *[?:=(<])/g)].map(
      ([, name]) => `${type}#${name}`,
    ),
  );
  // If the pattern for classes no longer fitted the source, the empty list below would prove
  // nothing.
  expect(extended.length).toBeGreaterThan(300);
  expect(taken).toEqual([]);
});

it('a class of an application may have fields and operations of everyday names', async () => {
  const page = await phone.open('/bootstrap.html?featureRoot=/samples&file=week.zux');
  // The script below takes this svg element for its context.
  await page.locator('svg').first().waitFor();
  // The first list holds the names found on objects made without their constructors and on their
  // prototypes up to Object.prototype. For the second, instances of subclasses get fields such as
  // own.paint = 'paint' and are then drawn, selected and played. A name counts as taken if any of
  // them no longer holds its own word; a call to such a field would fail at once, as it is a
  // string.
  const [words, taken]: string[][] = await page.evaluate(`(() => {
    const names = 'animator callback children context draw effects index insert items lines listeners measure'
      .concat(' objects paint parent playables process running take text touches transform').split(' ');
    for (const name of ['HyvCanvasToolkit', 'HyvGauge', 'HyvThematicMap', 'HyvGeoMap']) {
      zux.includeScript('js/toolkit/' + name + '.js');
    }
    const words = new Set();
    const canvas = new HyvCanvasContext(document.createElement('canvas'));
    for (const name of Object.getOwnPropertyNames(window).filter((key) => /^Hyv/.test(key))) {
      const { prototype = {} } = window[name];
      const object = Object.create(prototype);
      try {
        object.Init(/^HyvSvg/.test(name) ? undefined : canvas);
      } catch {
        // It needs more, but has got its first fields.
      }
      for (let part = object; part && part !== Object.prototype; part = Object.getPrototypeOf(part)) {
        Object.getOwnPropertyNames(part).forEach((key) => words.add(key));
      }
    }

    const made = [];
    const make = (Type, ...values) => {
      const own = new (class extends Type {})(...values);
      names.forEach((name) => { own[name] = name; });
      made.push(own);
      return own;
    };
    const context = new HyvSvgContext(document.querySelector('svg'));
    const group = make(HyvContainer, context);
    const text = make(HyvTextArea, context, 0, 0);
    const marker = make(HyvMarker, context, HyvMarker.CIRCLE, 0, 0, 9, 9);
    const chart = make(HyvChart, context, null, null, { chart: { dataSelection: 'multiple' } });
    context.getStage().addChild(group);
    [text, marker, chart].forEach((object) => group.addChild(object));
    text.setMaxWidth(40);
    text.setText('several lines of text');
    marker.setSelected(true);
    group.setTranslateX(5);
    group.addDrawEffect(new HyvShadow());
    chart.render({ series: [{ data: [1, 2] }] }, 200, 100);
    const fade = make(HyvAnimFadeIn, context, [group]);
    const both = make(HyvParallelPlayable, context, [fade, make(HyvAnimator, context, 1)]);
    both.play();
    both.stop(true);
    make(HyvTimer, context, 10).start();
    make(HyvEventManager, context).addListeners(group);
    return [[...words], names.filter((name) => made.some((own) => own[name] !== name))];
  })()`);
  // Only words of small letters are compared, so setText or _x play no part. The comparison works
  // both ways: a word that has gone from the toolkit must leave PUBLISHED as well, and that list
  // has to stay sorted.
  expect(words.filter((word) => /^[a-z]+$/.test(word)).sort()).toEqual(PUBLISHED);
  expect(taken).toEqual([]);
});
