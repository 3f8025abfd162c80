// Sets up what is missing on this machine: the packages, and for `test` a Chromium.
import { execFileSync } from 'node:child_process';
import { existsSync, readFileSync, writeFileSync } from 'node:fs';
import { findChromium, findProgram } from './chromium.mjs';

const installed = 'node_modules/.installed-lock.json';
const lock = readFileSync('package-lock.json', 'utf8');
if (!existsSync(installed) || readFileSync(installed, 'utf8') !== lock) {
  run('npm', 'install', '--no-audit', '--no-fund', '--loglevel=error');
  writeFileSync(installed, lock);
}

if (process.argv.includes('test') && !findChromium()) {
  if (process.getuid?.() !== 0 || !findProgram('apt-get')) {
    console.error('The tests need Chromium: install it, or name its program in CHROMIUM.');
    process.exit(1);
  }
  run('apt-get', 'update', '-qq');
  run('apt-get', 'install', '-y', '-qq', '--no-install-recommends', 'chromium');
}

/** Keeps quiet unless the program fails. */
function run(program, ...args) {
  console.log(`${program} ${args.join(' ')}`);
  try {
    execFileSync(program, args, { stdio: 'pipe', shell: process.platform === 'win32' });
  } catch (error) {
    console.error(`${error.stdout}${error.stderr}`);
    process.exit(1);
  }
}
