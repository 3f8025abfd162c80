import { spawn } from 'node:child_process';
import { cpSync, mkdtempSync, renameSync, rmSync, symlinkSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join, resolve } from 'node:path';
import { expect, it } from 'vitest';

it('builds at every save, also of a file that has been replaced, and reports the error itself', async () => {
  const project = mkdtempSync(join(tmpdir(), 'project-'));
  for (const part of ['build', 'samples', 'src', 'package.json', 'package-lock.json']) {
    cpSync(part, join(project, part), { recursive: true });
  }
  symlinkSync(resolve('node_modules'), join(project, 'node_modules'));
  const file = join(project, 'src/core/login/index.ts');
  const server = spawn(process.execPath, ['--import', 'tsx', 'build/serve.ts'], {
    cwd: project,
    env: { ...process.env, PORT: '0' },
  });
  let said = '';
  for (const output of [server.stdout, server.stderr]) {
    output.on('data', (text) => {
      said += text;
    });
  }
  const hear = (text: string | RegExp) => expect.poll(() => said, { timeout: 20_000 }).toMatch(text);
  const save = (text: string) => {
    said = '';
    writeFileSync(file, text);
  };
  try {
    await hear(/http:.*bootstrap/);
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
