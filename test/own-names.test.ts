import { readdirSync, readFileSync } from 'node:fs';
import { expect, it } from 'vitest';

it('the classes of drawings leave all names without an underscore to those who extend them', () => {
  const files = readdirSync('src/toolkit', { recursive: true, encoding: 'utf8' }).filter((file) =>
    file.endsWith('.ts'),
  );
  const taken = files.flatMap((file) =>
    [
      ...readFileSync(`src/toolkit/${file}`, 'utf8').matchAll(
        /\bprivate (?:[a-z]+ )*(?!constructor)([A-Za-z]\w*)\b(?= *[?:=(<])/g,
      ),
    ].map(([, name]) => `${file}: ${name}`),
  );
  expect(taken).toEqual([]);
});
