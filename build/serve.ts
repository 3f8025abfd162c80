import { existsSync, type FSWatcher, readdirSync, watch } from 'node:fs';
import { createServer, type ServerResponse } from 'node:http';
import type { AddressInfo } from 'node:net';
import { networkInterfaces } from 'node:os';
import { join } from 'node:path';
import { build } from './build';
import { isOwnName, samplePage, sendFile } from './server';

const reloadOnChange = `<script>new EventSource('/changes').onmessage = () => location.reload();</script>`;
/** Who writes a feature sees what is wrong with it, and not how long everything took. */
const warningsOnly = `<script>
  if (window.qiv?.vq) {
    const { level, Framework } = qiv.vq.log;
    Framework.init(level.WARNING);
    addEventListener('load', () => qiv.vq.log.Performance?.init(level.SEVERE));
  }
</script>`;
const openPages = new Set<ServerResponse>();

const host = process.env.HOST ?? 'localhost';
const server = createServer((request, response) => {
  if (!isOwnName(request.headers.host, host)) {
    response.writeHead(421).end('Open this page by an address that "npm start" has printed.');
  } else if (request.url === '/changes') {
    response.writeHead(200, { 'content-type': 'text/event-stream' }).flushHeaders();
    openPages.add(response);
    response.on('close', () => openPages.delete(response));
  } else if (lacksTexts(request.url)) {
    // A script that does nothing. Without any text it would count as missing.
    response.writeHead(200, { 'content-type': 'text/javascript' }).end(';');
  } else {
    sendFile(request.url ?? '/', response, warningsOnly + reloadOnChange);
  }
});

/** Few countries have texts of their own. The console would tell of each file, and what is wrong would drown in that. */
function lacksTexts(url = ''): boolean {
  return /^\/js\/([a-zA-Z]+\/)?resource\/\w+_\w+\.js$/.test(url) && !existsSync(`dist/www${url}`);
}

let waiting: NodeJS.Timeout | undefined;
let building = Promise.resolve();
let watchers: FSWatcher[] = [];

/** Editors write several files at once: one build follows when they are done. */
function buildSoon(): void {
  clearTimeout(waiting);
  waiting = setTimeout(() => {
    building = building.then(buildAndReload);
  }, 100);
}

/**
 * Watches each folder by itself: with all that is below it, a file would be lost once another one has taken its place.
 * Before each build that begins anew, since folders come and go too.
 */
function watchSources(): void {
  const former = watchers;
  const folders = ['src', 'samples'].flatMap((root) => [
    root,
    ...readdirSync(root, { recursive: true, withFileTypes: true })
      .filter((entry) => entry.isDirectory())
      .map(({ parentPath, name }) => join(parentPath, name)),
  ]);
  watchers = folders.map((folder) => watch(folder, buildSoon));
  for (const watcher of former) {
    watcher.close();
  }
}

async function buildAndReload(): Promise<void> {
  try {
    watchSources();
    await build();
    for (const page of openPages) {
      page.write('data: changed\n\n');
    }
  } catch (error) {
    console.error(error instanceof Error ? error.message : error);
  }
}

/** This machine's names: with HOST=0.0.0.0 also those by which a phone in the same network finds it. */
function listHosts(): string[] {
  const all = Object.values(networkInterfaces()).flatMap((addresses) => addresses ?? []);
  const others = all.filter(({ family, internal }) => family === 'IPv4' && !internal);
  return ['localhost', ...(host === 'localhost' ? [] : others.map(({ address }) => address))];
}

building = buildAndReload();
await building;
server.on('error', ({ code, message }: NodeJS.ErrnoException) => {
  if (code === 'EADDRINUSE') {
    server.listen(0, host);
  } else {
    console.error(`HOST=${host} can't be served: ${message}`);
    process.exit(1);
  }
});
server.on('listening', () => {
  for (const name of listHosts()) {
    console.log(`http://${name}:${(server.address() as AddressInfo).port}${samplePage}`);
  }
});
server.listen(Number(process.env.PORT ?? 8080), host);
