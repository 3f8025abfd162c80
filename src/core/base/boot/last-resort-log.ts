/** Reports a failure of the boot: on the console and, as selectable text, in a box over the page. */
export function lastResortLogger(message: string): void {
  console.error(message);
  const line = document.createElement('div');
  line.style.userSelect = 'text';
  line.textContent = message;
  errorBox().append(line);
}

function errorBox(): HTMLElement {
  const existing = document.getElementById('BaseLoadErrorBox');
  if (existing) {
    return existing;
  }
  const box = document.createElement('div');
  box.id = 'BaseLoadErrorBox';
  box.style.cssText =
    'position: absolute; inset: 20px; padding: 10px; z-index: 10001; overflow: auto; ' +
    '-webkit-overflow-scrolling: touch; opacity: 0.9; color: black; background: white;';
  document.body.append(box);
  return box;
}
