import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { pathToFileURL } from 'node:url';
import { afterAll, beforeAll, expect, it } from 'vitest';
import { usePhone } from './phone';

const phone = usePhone();

const asked: string[] = [];
/** Another server, which lets everybody read its feature. */
const other = createServer((request, response) => {
  asked.push(request.url ?? '');
  response.setHeader('access-control-allow-origin', '*');
  response.end('<qivc-mobile-config/>');
});
beforeAll(() => new Promise<void>((listening) => other.listen(0, 'localhost', listening)));
afterAll(() => other.close());

const spell = (host: string) => [
  `http://${host}`,
  `HTTP:%2F%2f${host}`,
  `http%253A%252F%252F${host}`,
  `%68ttp://${host}`,
  `//${host}`,
  `%u002f/${host}`,
  `/%5C${host}`,
  `%5C%5C${host}`,
  `http:%5C/${host}`,
  `/%09/${host}`,
  `%20ht%0Atp://${host}`,
  `http://localhost@${host}`,
  `http://localhost%3A80%40${host}`,
  'data:text/xml,<qivc-mobile-config/>',
  'javascript:document.title="foreign"//',
];
const rootNames = ['featureRoot?', 'featureRoot?x', 'x?featureRoot', 'a=1&featureRootX', 'feature%52oot'];
const fileNames = ['file?x', 'a=1?file', 'fileX', 'a=1&file'];

// Each opens some fifty pages.
it.each(['', 'zux_dtmode=true&'])(
  'opens no feature of another server: "%s"',
  async (mode) => {
    const page = await phone.open('about:blank');
    // All of this is told in the console, too.
    page.removeAllListeners();
    await page.addInitScript('window.alert = (text) => document.body.append(text)');
    const host = `localhost:${(other.address() as AddressInfo).port}`;
    const refuse = async (query: string) => {
      await page.goto(`/bootstrap.html?${mode}${query}`);
      await page.getByText(/isn't opened|config.xml is null|Unable to load/).waitFor();
    };
    const queries = [
      ...rootNames.map((name) => `${name}=http://${host}&file=jobs.zux`),
      ...fileNames.map((name) => `${name}=http://${host}/jobs.zux`),
      ...spell(host).flatMap((address) => [
        `featureRoot=${address}&file=jobs.zux`,
        `file=${address}/jobs.zux`,
      ]),
    ];
    for (const query of queries) {
      await refuse(query);
      expect(asked, query).toEqual([]);
    }

    // The page's own server may lead on to the other one, whose answer doesn't count then.
    const answer = { status: 302, headers: { location: `http://${host}/` } };
    await page.route('**/away/**', (route) => route.fulfill(answer));
    await refuse('featureRoot=/away&file=jobs.zux');
    expect(asked.splice(0)).not.toEqual([]);
  },
  90_000,
);

it('follows from a file of the phone no links to pages', async () => {
  const page = await phone.open('about:blank');
  page.removeAllListeners();
  await page.goto(String(pathToFileURL('dist/www/bootstrap.html')));
  const followed = [
    'https://a.example/?file=x',
    'tel:1',
    'maps://?q=x',
    'docs/manual.pdf?page=2',
    'file:///x.JPG',
  ];
  const refused = [
    '?featureRoot=/x',
    'x.html',
    'x.html?x.pdf',
    'x.html#.pdf',
    'x.pdf%2ehtml',
    'file:///x',
    'blob:x',
  ];
  const addresses = JSON.stringify([...refused, ...followed]);
  expect(await page.evaluate(`${addresses}.filter((url) => qiv.modules.base.isFollowed(url))`)).toEqual(
    followed,
  );
});
