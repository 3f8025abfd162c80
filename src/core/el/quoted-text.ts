const ESCAPES = new Map([
  ["'", "'"],
  ['"', '"'],
  ['\\', '\\'],
  ['b', '\b'],
  ['f', '\f'],
  ['n', '\n'],
  ['r', '\r'],
  ['t', '\t'],
]);
const LETTERS = new Map(Array.from(ESCAPES, ([letter, character]) => [character, letter]));

/** What ends or escapes a string, what can't be seen, and what would open an expression inside it. */
const UNSAFE =
  // biome-ignore lint/suspicious/noControlCharactersInRegex: they are what has to be escaped
  /["'\\\u0000-\u001f\u007f-\u009f\u00ad\u0600-\u0604\u070f\u17b4\u17b5\u200c-\u200f\u2028-\u202f\u2060-\u206f\ufeff\ufff0-\uffff]|[#$](?=\{)/g;

/** The string as an expression writes it, between double quotes. */
export function quote(text: string): string {
  return `"${text.replace(UNSAFE, escapeCharacter)}"`;
}

/** The key of a row as its path writes it, between apostrophes and with no more escapes than it takes. */
export function quoteKey(key: string): string {
  return `'${key.replace(/[\\']|[#$](?=\{)/g, escapeCharacter)}'`;
}

function escapeCharacter(character: string): string {
  const code = character.charCodeAt(0).toString(16).padStart(4, '0');
  return `\\${LETTERS.get(character) ?? `u${code}`}`;
}

/** Takes the escapes out of a string's content. `onUnknown` hears of one that doesn't exist. */
export function unescapeText(
  content: string,
  onUnknown: (sequence: string, position: number) => string = (sequence) => sequence,
): string {
  return content.replace(
    /\\(?:u([\s\S]{0,4})|([\s\S]))/g,
    (sequence: string, code: string | undefined, letter: string, position: number) => {
      if (code !== undefined) {
        return String.fromCharCode(Number.parseInt(code, 16) || 0);
      }
      return letter === '/' ? letter : (ESCAPES.get(letter) ?? onUnknown(sequence, position));
    },
  );
}
