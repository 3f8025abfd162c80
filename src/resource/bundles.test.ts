import { describe, expect, it } from 'vitest';

type Texts = Record<string, string>;

const files = import.meta.glob<Texts>('./*.json', { eager: true, import: 'default' });
const bundles = new Map(Object.entries(files).map(([path, texts]) => [path.slice(2, -5), texts]));
const placeholders = (text: string) => (text.match(/\{\d\}/g) ?? []).sort().join();

describe.each(['QIVInfoBundle', 'QIVErrorBundle', 'ZUXInfoBundle', 'ZUXErrorBundle'])('%s', (name) => {
  const english = bundles.get(name) as Texts;
  const translations = [...bundles].filter(([file]) => file.startsWith(`${name}_`));

  it('has translations whose texts take the same values as the English ones', () => {
    expect(translations).toHaveLength(24);
    const wrong = translations.flatMap(([file, texts]) =>
      Object.keys(texts)
        .filter((key) => !(key in english) || placeholders(texts[key]) !== placeholders(english[key]))
        .map((key) => `${file}: ${key}`),
    );
    expect(wrong).toEqual([]);
  });

  it('has each text in all other languages when it has it in one', () => {
    const keys = new Set(translations.flatMap(([, texts]) => Object.keys(texts)));
    const missing = translations.flatMap(([file, texts]) =>
      [...keys].filter((key) => !(key in texts)).map((key) => `${file}: ${key}`),
    );
    expect(missing).toEqual([]);
  });
});

it('names the twelve months differently in every language, since the date input finds a month by its name', () => {
  const months = (texts: Texts) => Object.keys(texts).filter((key) => key.startsWith('zux_inputDate_LABEL_'));
  for (const [file, texts] of bundles) {
    if (file.startsWith('ZUXInfoBundle')) {
      expect(new Set(months(texts).map((key) => texts[key])).size, file).toBe(12);
    }
  }
});
