const pending: Promise<void>[] = [];

/** Adds a style sheet to the page. Boot doesn't wait for it. */
export function addStyleSheet(href: string): void {
  const link = document.createElement('link');
  link.rel = 'stylesheet';
  link.type = 'text/css';
  link.href = href;
  pending.push(
    new Promise((resolve) => {
      link.onload = link.onerror = () => resolve();
    }),
  );
  document.head.append(link);
}

/**
 * Over when each of the profile's style sheets has loaded or failed. The first page is placed only then:
 * some components measure themselves once.
 */
export async function whenStyleSheetsSettled(): Promise<void> {
  await Promise.all(pending);
}
