/// <reference types="vite/types/importMeta.d.ts" />
import { type CldrCalendar, type CldrNumbers, toLocaleElements } from '../../../build/locale-elements';
import messages from './messages.json';
import '.';

interface CldrFile {
  main: Record<string, { dates: { calendars: { gregorian: CldrCalendar } }; numbers: CldrNumbers }>;
}
const files = import.meta.glob<CldrFile>(
  [
    '/node_modules/cldr-dates-full/main/{ar,ar-DZ,cs,da,de,de-AT,en,en-IN,es,es-MX,fi,fr,fr-CH,ja,ko,nl,pl,sv,zh-Hant}/ca-gregorian.json',
    '/node_modules/cldr-numbers-full/main/{ar,ar-DZ,cs,da,de,de-AT,en,en-IN,es,es-MX,fi,fr,fr-CH,ja,ko,nl,pl,sv,zh-Hant}/numbers.json',
  ],
  { eager: true, import: 'default' },
);

/** Loads the data of some locales, as the boot does from the built files, and English texts. */
export function loadTestLocales(): void {
  const globals = window as unknown as Record<string, unknown>;
  for (const [path, dates] of Object.entries(files)) {
    const [name] = Object.keys(dates.main);
    const numbers = files[path.replace('dates', 'numbers').replace('ca-gregorian', 'numbers')];
    if (path.includes('dates')) {
      const record = toLocaleElements(dates.main[name].dates.calendars.gregorian, numbers.main[name].numbers);
      globals[`LocaleElements_${name.replace('Hant', 'TW').replace('-', '_')}`] = record;
    }
  }
  globals.MessageBundle = messages.en;
  qiv.vq.internal.locale.formatting.currentLocale = 'en';
}
