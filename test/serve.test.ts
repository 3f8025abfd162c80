import { spawn } from 'node:child_process';
import { once } from 'node:events';
import { cpSync, mkdtempSync, renameSync, rmSync, symlinkSync, writeFileSync } from 'node:fs';
import { get, type IncomingMessage } from 'node:http';
import { tmpdir } from 'node:os';
import { join, resolve } from 'node:path';
import { expect, it } from 'vitest';

/** Asks the server for a file, under the name by which a website may have found it. */
function ask(address: string, host: string): Promise<IncomingMessage> {
  return new Promise((answer, fail) => {
    get(address, { headers: { host }, agent: false }, (response) => answer(response.resume())).on(
      'error',
      fail,
    );
  });
}

it('answers no foreign website, builds at every save, and reports the error itself', async () => {
  const project = mkdtempSync(join(tmpdir(), 'project-'));
  for (const part of ['build', 'samples', 'src', 'package.json', 'package-lock.json']) {
    cpSync(part, join(project, part), { recursive: true });
  }
  symlinkSync(resolve('node_modules'), join(project, 'node_modules'));
  const file = join(project, 'src/core/login/index.ts');
  let said = '';
  const serve = (HOST: string) => {
    const env = { ...process.env, PORT: '0', HOST };
    const program = spawn(process.execPath, ['--import', 'tsx', 'build/serve.ts'], { cwd: project, env });
    for (const output of [program.stdout, program.stderr]) {
      output.on('data', (text) => {
        said += text;
      });
    }
    return program;
  };
  const hear = (text: string | RegExp) => expect.poll(() => said, { timeout: 20_000 }).toMatch(text);
  const save = (text: string) => {
    said = '';
    writeFileSync(file, text);
  };
  let server = serve('192.0.2.1');
  try {
    expect(await once(server, 'exit')).toEqual([1, null]);
    await hear("HOST=192.0.2.1 can't be served");
    server = serve('localhost');
    await hear(/http:.*bootstrap/);
    const model = new URL('/samples/model.js', /http:\S+/.exec(said)?.[0]).href;
    const answers = ['localhost:1', '127.0.0.1:1', '[::1]:1', 'evil.example:1'].map((host) =>
      ask(model, host),
    );
    const [own, ...others] = await Promise.all(answers);
    expect(own.headers['cross-origin-resource-policy']).toBe('same-origin');
    expect(others.map(({ statusCode }) => statusCode)).toEqual([200, 200, 421]);
    const texts = await ask(new URL('/js/resource/QIVInfoBundle_es_ES.js', model).href, 'localhost');
    expect(texts.statusCode).toBe(200);
    save('const = 1;');
    await hear('core/login/index.ts');
    expect(said).not.toContain('ENOTEMPTY');
    writeFileSync(`${file}.new`, 'const = 2;');
    said = '';
    renameSync(`${file}.new`, file);
    await hear('const = 2;');
    save('const = 3;');
    await hear('const = 3;');
  } finally {
    server.kill();
    rmSync(project, { recursive: true, force: true });
  }
}, 60_000);
