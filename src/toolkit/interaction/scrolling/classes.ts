/** What a legend scrolls with, each under its published name. */
export { HyvHandle } from './handle';
export { HyvScrollableLegend } from './legend';
export { HyvBaseScroller, HyvDownScroller, HyvUpScroller } from './legend-buttons';
