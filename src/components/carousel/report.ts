const PREFIX = 'Carousel:';
const isMobile = () =>
  /applewebkit|safari/i.test(navigator.userAgent) && /mobile|android/i.test(navigator.userAgent);

/** Phones cut long lines in their logs. */
function log(tag: string, text: string): void {
  if (!isMobile()) {
    console.error(`${tag} ${PREFIX}`, text);
    return;
  }
  const length = /ipad/i.test(navigator.userAgent) ? 120 : 35;
  const pieces = `${tag} ${PREFIX} ${text}`
    .split('\n')
    .flatMap((line) => line.match(new RegExp(`.{1,${length}}`, 'gu')) ?? ['']);
  const entries: string[] = [];
  for (let start = 0; start < pieces.length; start += 2) {
    entries.push(pieces.slice(start, start + 2).join('\n'));
  }
  entries.forEach((entry, index) => {
    console.error(entries.length > 1 ? `[${index + 1} of ${entries.length}]: ${entry}` : entry);
  });
}

export function logSevere(message: string, ...details: unknown[]): void {
  log('[SEVERE]', [message, ...details].join(''));
}

/** Tells the page's author what is wrong with his page, and ends what was being done. */
export function check(condition: unknown, message: string): void {
  if (condition) {
    return;
  }
  const text = `Assertion failed: ${message}`;
  const entry = `${text}\nStack Trace:\n`;
  alert(`Carousel Assertion:\n${entry}`);
  log('[ASSERT]', entry);
  throw new Error(`${text} -- See assertion log for stack trace.`);
}

export function warnOfUnknownWebView(agent: string): void {
  const version = /applewebkit\/([\d.]+)/i.exec(agent);
  const isOld = version !== null && Number.parseFloat(version[1]) < 525.18 && !/chrome\//i.test(agent);
  if (/opera|msie/i.test(agent) || !/applewebkit|safari/i.test(agent) || isOld) {
    alert('You are using an unsupported browser.');
  }
}
