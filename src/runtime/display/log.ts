import { byId, make } from '../../platform/dom';

/** The boot enables `debug` in its development modes; `onScreen` also shows the lines over the page. */
export const config = { debug: { enable: false, onScreen: false } };

/** The page runtime's own lines, for the developers of components. */
export const log = {
  debug(message: string): void {
    if (config.debug.enable && !writeOnScreen(message)) {
      console.log(message);
    }
  },

  warn(message: string): void {
    const line = `ZUX-WARN: ${message}`;
    if (byId('zuxDebug')) {
      writeOnScreen(line);
    }
    console.warn(line);
  },

  error(message: string): void {
    const line = `ZUX-ERROR: ${message}`;
    writeOnScreen(line);
    console.error(line);
  },
};

/** False when no box is on the screen and none is asked for. */
function writeOnScreen(line: string): boolean {
  const existing = byId('zuxDebug');
  if (!existing && !config.debug.onScreen) {
    return false;
  }
  const box = existing ?? make('div', { id: 'zuxDebug' });
  box.prepend(line, make('br'));
  document.body.append(box);
  return true;
}
