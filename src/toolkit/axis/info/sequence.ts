/** What holds a number is as short as this where it counts through a list. */
const LONGEST_COUNT = 10;

/** Whether a reader knows the names that are left out from those that stay, as in "Q1, Q3" or "May, July". */
export function isSequence(names: string[]): boolean {
  const isCounted = (name: string) => /\d/.test(name) && name.length <= LONGEST_COUNT;
  return names.every((name) => isCounted(name) || listCalendar().has(name.toLowerCase()));
}

const calendars = new Map<string, Set<string>>();

/** The names of months and weekdays in English and in the page's language. */
function listCalendar(): Set<string> {
  const [language] = document.documentElement.lang.split(/[-_]/);
  const known = calendars.get(language);
  if (known) {
    return known;
  }
  const names = new Set<string>();
  for (const locale of ['en', language || 'en']) {
    const month = new Intl.DateTimeFormat(locale, { month: 'long' });
    const weekday = new Intl.DateTimeFormat(locale, { weekday: 'long' });
    for (let i = 0; i < 12; i += 1) {
      names.add(month.format(new Date(2026, i, 1)).toLowerCase());
      names.add(weekday.format(new Date(2026, 0, i + 1)).toLowerCase());
    }
  }
  calendars.set(language, names);
  return names;
}
