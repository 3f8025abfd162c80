import { readFile } from 'node:fs/promises';
import type { ServerResponse } from 'node:http';
import { isIP } from 'node:net';
import { extname, normalize } from 'node:path';

const types: Record<string, string> = {
  '.html': 'text/html; charset=utf-8',
  '.js': 'text/javascript; charset=utf-8',
  '.json': 'application/json; charset=utf-8',
  '.css': 'text/css; charset=utf-8',
  '.xml': 'text/xml; charset=utf-8',
  '.zux': 'text/xml; charset=utf-8',
  '.svg': 'image/svg+xml',
  '.png': 'image/png',
  '.jpg': 'image/jpeg',
};

/** The application page with the sample feature. */
export const samplePage = '/bootstrap.html?featureRoot=/samples&file=jobs.zux';

/** A website can have a name of its own lead to this machine, and would read all that is answered under it. */
export function isOwnName(host = '', ownName = 'localhost'): boolean {
  const name = host.toLowerCase().replace(/:\d+$/, '');
  return name === 'localhost' || name === ownName.toLowerCase() || isIP(name.replace(/^\[|\]$/g, '')) > 0;
}

/** Answers with a file of the built runtime, or of a feature to try, under "/samples" or "/bench". */
export async function sendFile(url: string, response: ServerResponse, afterPage = ''): Promise<void> {
  if (url === '/favicon.ico') {
    response.writeHead(204).end();
    return;
  }
  try {
    const path = normalize(decodeURIComponent(new URL(url, 'http://localhost').pathname));
    const type = extname(path);
    const content = await readFile(/^\/(samples|bench)\//.test(path) ? `.${path}` : `dist/www${path}`);
    response.writeHead(200, {
      'content-type': types[type] ?? 'application/octet-stream',
      'cache-control': 'no-store',
      // No other website may load a feature and its model as scripts of its own.
      'cross-origin-resource-policy': 'same-origin',
    });
    response.write(content);
    response.end(type === '.html' ? afterPage : '');
  } catch {
    response.writeHead(404).end();
  }
}
