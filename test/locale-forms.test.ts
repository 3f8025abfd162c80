import { readdirSync, readFileSync } from 'node:fs';
import { expect, it } from 'vitest';
import type * as formatting from '../src/platform/formatting';
import type * as locale from '../src/platform/locale';
import { usePhone } from './phone';

const phone = usePhone();
const folder = 'dist/www/js/resource';
const files = readdirSync(folder).filter((file) => file.startsWith('LocaleElements_'));

it('reads in every locale what it has written there', async () => {
  const page = await phone.open('/bootstrap.html?featureRoot=/samples&file=jobs.zux');
  await page.addScriptTag({
    content: files.map((file) => readFileSync(`${folder}/${file}`, 'utf8')).join(''),
  });
  const locales = files.map((file) => file.slice('LocaleElements_'.length, -'.js'.length));
  expect(locales.length).toBeGreaterThan(250);
  expect(await page.evaluate(findUnread, locales)).toEqual([]);
});

/** Runs in the page; names the texts that came back as something else, or not at all. */
function findUnread(locales: string[]): string[] {
  type Modules = { formatting: typeof formatting; locale: typeof locale };
  const { modules } = qiv as unknown as { modules: Modules };
  const { NumberConverter, DateTimeConverter } = modules.formatting;

  const amounts = ['', 'EUR', 'DKK', 'PLN', 'CHF', 'INR', 'AED'].map((currencyCode) => ({
    type: 'currency' as const,
    currencyCode,
    minFractionDigits: 3,
  }));
  const forms = [
    { minFractionDigits: 3 },
    { maxFractionDigits: 3, grouping: false },
    { type: 'percent' as const, maxFractionDigits: 3 },
    ...amounts,
  ];
  const numbers = [0, 0.125, -0.5, 12.5, 12.125, 999, 1234.5, -12_500, 99_999.75, 100_000, -12_345_678.25];
  const dates = [
    new Date(2026, 0, 5, 0, 7, 3),
    new Date(2026, 8, 30, 12),
    new Date(1987, 11, 31, 22, 59, 59),
  ];

  const unread: string[] = [];
  const check = (name: string, text: string, read: () => boolean) => {
    try {
      if (read()) return;
    } catch {
      // It is named below.
    }
    unread.push(`${name} «${text}»`);
  };
  for (const name of locales) {
    for (const form of forms) {
      const converter = new NumberConverter({ ...form, locale: name });
      for (const number of numbers) {
        const text = converter.getAsString(number);
        check(name, text, () => converter.getAsObject(text) === number);
      }
    }
    const { datePatterns, timePatterns } = modules.locale.localeElements(name)!;
    const days = Object.values(datePatterns);
    const times = Object.values(timePatterns);
    const both = days.map((day) => `${day} ${timePatterns.short}`);
    for (const pattern of [...days, ...times, ...both]) {
      const converter = new DateTimeConverter({ locale: name, pattern });
      for (const date of dates) {
        // A form may leave out the century or the seconds.
        const text = converter.getAsString(date);
        check(name, text, () => {
          const read = converter.getAsObject(text)!;
          if (times.includes(pattern)) {
            // The time's zone has another name in summer.
            read.setFullYear(date.getFullYear(), date.getMonth(), date.getDate());
          }
          return converter.getAsString(read) === text;
        });
      }
    }
  }
  return unread;
}
