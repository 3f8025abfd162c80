import { watch } from 'node:fs';
import { createServer, type ServerResponse } from 'node:http';
import type { AddressInfo } from 'node:net';
import { build } from './build';
import { samplePage, sendFile } from './server';

const reloadOnChange = `<script>new EventSource('/changes').onmessage = () => location.reload();</script>`;
const openPages = new Set<ServerResponse>();

const server = createServer((request, response) => {
  if (request.url === '/changes') {
    response.writeHead(200, { 'content-type': 'text/event-stream' }).flushHeaders();
    openPages.add(response);
    response.on('close', () => openPages.delete(response));
  } else {
    sendFile(request.url ?? '/', response, reloadOnChange);
  }
});

let waiting: NodeJS.Timeout | undefined;
let building = Promise.resolve();

/** Editors write several files at once: one build follows when they are done. */
function buildSoon(): void {
  clearTimeout(waiting);
  waiting = setTimeout(() => {
    building = building.then(buildAndReload);
  }, 100);
}

async function buildAndReload(): Promise<void> {
  try {
    await build();
    for (const page of openPages) {
      page.write('data: changed\n\n');
    }
  } catch (error) {
    console.error(error instanceof Error ? error.message : error);
  }
}

await buildAndReload();
for (const folder of ['src', 'samples']) {
  watch(folder, { recursive: true }, buildSoon);
}
server.on('error', () => server.listen(0, 'localhost'));
server.on('listening', () => {
  console.log(`http://localhost:${(server.address() as AddressInfo).port}${samplePage}`);
});
server.listen(Number(process.env.PORT ?? 8080), 'localhost');
