export interface Agent {
  type: 'Android' | 'iOS';
  subtype?: 'Chrome' | 'Generic';
}

function readAgent(userAgent: string): Agent {
  if (!/android/i.test(userAgent)) {
    return { type: 'iOS' };
  }
  return { type: 'Android', subtype: /chrome\//i.test(userAgent) ? 'Chrome' : 'Generic' };
}

/** The web view that the page runs in. */
export const agent = readAgent(navigator.userAgent);
