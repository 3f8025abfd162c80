// Sets up what is missing on this machine: the packages, and for `test` a Chromium.
import { execFileSync } from 'node:child_process';
import { existsSync, readFileSync, writeFileSync } from 'node:fs';
import { findChromium, findProgram, headlessShell } from './chromium.mjs';

const installed = 'node_modules/.installed-lock.json';
const lock = readFileSync('package-lock.json', 'utf8');
if (!existsSync(installed) || readFileSync(installed, 'utf8') !== lock) {
  if (!run('npm', 'install', '--no-audit', '--no-fund', '--loglevel=error')) {
    process.exit(1);
  }
  writeFileSync(installed, lock);
}

if (process.argv.includes('test') && !process.env.CHROMIUM && !findProgram(headlessShell)) {
  setUpChromium();
}

/** Not every system has the headless one, and the full one does as well, if not as fast. */
function setUpChromium() {
  if (process.getuid?.() === 0 && findProgram('apt-get') && run('apt-get', 'update', '-qq')) {
    const packages = execFileSync('apt-cache', ['pkgnames', 'chromium']).toString().split('\n');
    const chromium = packages.includes(headlessShell) ? headlessShell : findChromium() ? null : 'chromium';
    if (chromium) {
      run('apt-get', 'install', '-y', '-qq', '--no-install-recommends', chromium);
    }
  }
  if (!findChromium()) {
    console.error('The tests need Chromium: install it, or name its program in CHROMIUM.');
    process.exit(1);
  }
}

/** Whether the program has done it. It keeps quiet unless it fails. */
function run(program, ...args) {
  console.log(`${program} ${args.join(' ')}`);
  try {
    execFileSync(program, args, { stdio: 'pipe', shell: process.platform === 'win32' });
    return true;
  } catch (error) {
    console.error(`${error.stdout}${error.stderr}`);
    return false;
  }
}
