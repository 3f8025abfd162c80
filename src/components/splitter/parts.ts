/** A splitter's elements; only the content is there when it has no navigator. */
export interface SplitterParts {
  content: HTMLElement;
  /** Holds the navigator beside the content. */
  navLandscape?: HTMLElement;
  /** Covers the content while the navigator lies over it. */
  screenPortrait?: HTMLElement;
  button?: HTMLElement;
  /** Holds the navigator beyond the edge of a narrow page, until the button brings it in. */
  navPortrait?: HTMLElement;
}

export function partsOf(splitter: Element): SplitterParts {
  const inner = splitter.querySelector('.zux-panelSplitter_inner');
  const [content, navLandscape, screenPortrait, button, navPortrait] = inner?.children ?? [];
  return { content, navLandscape, screenPortrait, button, navPortrait } as SplitterParts;
}
