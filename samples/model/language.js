export const { lang } = document.documentElement;

export const isArabic = lang.startsWith('ar');

/** The text in the page's language. */
export const say = (english, arabic) => (isArabic ? arabic : english);

/** To be called late: the browser takes some 30 ms for its first name of a day, which would hold up the start. */
export const weekdayOf = (date) => date.toLocaleDateString(lang, { weekday: 'long' });

/** Items of a select: [[value, English, Arabic], ...]. */
export const toItems = (rows) =>
  rows.map(([value, english, arabic]) => ({ value, label: say(english, arabic) }));

export const labelOf = (items, value) => items.find((item) => item.value === value)?.label ?? '';
