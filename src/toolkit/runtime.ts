import * as base from '../core/base';

/** What the page's runtime does for drawings. Other pages draw without one, and have none of this. */
export const runtime: Partial<Pick<typeof base, 'isFollowed' | 'warnOnce'>> = base;
