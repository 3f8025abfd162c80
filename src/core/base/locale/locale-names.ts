/** «fr-fr» as the Java side and the data files write it, «fr_FR»; without a tag, the converters' locale. */
export function getJavaLanguage(tag: string | null): string {
  const name = tag ?? qiv.vq.internal.locale.formatting?.currentLocale ?? navigator.language;
  const [language, country, ...variant] = name.split('-');
  if (country === undefined) {
    return name;
  }
  const region = `${language}_${country.toUpperCase()}`;
  return variant.length ? `${region}_${variant.join('-')}` : region;
}

/** The language, country and variant of an underscore locale. */
export function splitLocale(locale: string): [string, string | null, string | null] {
  const [language, country, ...variant] = locale.split('_');
  return [language, country ?? null, variant.length ? variant.join('_') : null];
}

/** What the files call languages that phones name otherwise. */
const fileNames: [phoneName: RegExp, fileName: string][] = [
  [/^(nb|nn)\b/i, 'no'],
  [/^he\b/i, 'iw'],
  // The other way round, as Java names them: the converters' files have the newer names.
  [/^iw\b/i, 'he'],
  [/^in\b/i, 'id'],
  [/^zh-(hant|hk|mo)\b/i, 'zh-TW'],
  [/^zh\b(?!-(cn|tw)\b)/i, 'zh-CN'],
];

/** The tags under which texts in this language may be found, least specific first. */
export function generateLocaleList(tag: string | null, withVariant = false): string[] {
  const name = getJavaLanguage(tag);
  const [language, country, variant] = splitLocale(name);
  const list = tag?.startsWith('en') ? [] : ['en-US'];
  const fileName = fileNames.find(([phoneName]) => phoneName.test(name.replace(/_/g, '-')))?.[1];
  if (fileName !== undefined) {
    list.push(fileName);
  }
  list.push(language);
  if (country !== null) {
    list.push(`${language}-${country}`);
  }
  if (variant !== null && withVariant) {
    list.push(`${language}-${country}-${variant}`);
  }
  return list;
}
