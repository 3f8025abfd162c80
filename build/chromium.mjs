import { accessSync, constants, statSync } from 'node:fs';
import { delimiter, join } from 'node:path';

/** Starts in a quarter of the time that the full one takes. */
export const headlessShell = 'chromium-headless-shell';
const names = [
  headlessShell,
  'chromium',
  'chromium-browser',
  'google-chrome-stable',
  'google-chrome',
  'chrome',
];

/** The Chromium that tests drive: the one that CHROMIUM names, else the first on PATH. */
export function findChromium() {
  return process.env.CHROMIUM || names.map(findProgram).find(Boolean);
}

export function findProgram(name) {
  const folders = (process.env.PATH ?? '').split(delimiter);
  return folders.map((folder) => join(folder, name)).find(isProgram);
}

/** How tests start it: without its own calls to the network. */
export function chromiumOptions() {
  return {
    executablePath: findChromium(),
    args: [
      '--disable-background-networking',
      '--disable-component-update',
      '--disable-sync',
      '--disable-quic',
    ],
  };
}

function isProgram(path) {
  try {
    accessSync(path, constants.X_OK);
    return statSync(path).isFile();
  } catch {
    return false;
  }
}
