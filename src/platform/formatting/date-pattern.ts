/** A run of one letter in a date pattern: «MMM» is letter M, width 3. */
export interface DateField {
  letter: DateLetter;
  width: number;
}
export type DateLetter = (typeof letters)[number];

const letters = ['G', 'y', 'M', 'd', 'E', 'a', 'H', 'k', 'h', 'K', 'm', 's', 'S', 'z', 'Z'] as const;
const sameAs: Record<string, string> = { L: 'M', c: 'E', Y: 'y' };

/** The fields and the texts between them, in order; a letter without a meaning is text. */
export function splitDatePattern(pattern: string): (DateField | string)[] {
  const runs = pattern.match(/'(?:[^']|'')*'|([A-Za-z])\1*|[^A-Za-z']+/g) ?? [];
  return runs.map((run) => {
    if (run.startsWith("'")) {
      return run === "''" ? "'" : run.slice(1, -1).replace(/''/g, "'");
    }
    const letter = sameAs[run[0]] ?? run[0];
    return isDateLetter(letter) ? { letter, width: run.length } : run;
  });
}

function isDateLetter(letter: string): letter is DateLetter {
  return (letters as readonly string[]).includes(letter);
}
