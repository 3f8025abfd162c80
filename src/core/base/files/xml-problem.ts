/** What is wrong with a file and where, in the parser's words; nothing when it could be read. */
export function findXmlProblem(file: Document): string | undefined {
  // Of a broken file the parser gives what it could read, with its complaint somewhere in it.
  const complaint = file.querySelector('parsererror');
  return complaint || !file.documentElement
    ? (/error on line.*?(?=Below is|$)/m.exec(complaint?.textContent ?? '')?.[0] ?? 'no well-formed XML')
    : undefined;
}
