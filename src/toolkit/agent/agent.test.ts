import { afterEach, expect, it, vi } from 'vitest';
import { HyvAgent, HyvAgentImpl, HyvSafariMobileAgent } from '..';

afterEach(() => {
  vi.restoreAllMocks();
  document.body.replaceChildren();
  document.body.removeAttribute('style');
});

const webkit = 'AppleWebKit/533.1 (KHTML, like Gecko)';
const chrome = 'AppleWebKit/537.36 (KHTML, like Gecko)';

it.each([
  [`Mozilla/5.0 (Linux; Android 2.3.4) ${webkit} Mobile Safari/533.1`, 'touch webkit safari', 533.1],
  [
    `Mozilla/5.0 (Linux; Android 14) ${chrome} Version/4.0 Chrome/120.0 Safari/537.36`,
    'touch webkit chrome',
    537.36,
  ],
  [`Mozilla/5.0 (iPhone; CPU iPhone OS 17_0) ${webkit} Mobile/15E148`, 'touch webkit safari', 533.1],
  // With a touch screen, as the tests' browser has one, this is an iPad.
  [`Mozilla/5.0 (Macintosh; Intel Mac OS X 10_15) ${webkit}`, 'touch webkit safari', 533.1],
  [`Mozilla/5.0 (X11; Linux) ${chrome} Chrome/120.0 Safari/537.36`, 'webkit chrome', 537.36],
  ['Mozilla/5.0 (X11; Linux) Safari', 'webkit safari', undefined],
  ['Mozilla/5.0 (X11; Linux; rv:120.0) Gecko/20100101 Firefox/120.0', 'gecko', 5],
])('knows %s', (name, traits, version) => {
  vi.spyOn(navigator, 'userAgent', 'get').mockReturnValue(name);
  vi.spyOn(navigator, 'appVersion', 'get').mockReturnValue('5.0 (X11)');
  HyvAgentImpl.InitClass();
  const agent = HyvAgentImpl.getAgent();
  const answers = {
    touch: agent instanceof HyvSafariMobileAgent,
    webkit: agent.isWebkit(),
    safari: agent.isSafari(),
    chrome: agent.isChrome(),
    gecko: agent.isGecko(),
  };
  const holding = Object.entries(answers).filter(([, holds]) => holds);
  expect(holding.map(([trait]) => trait).join(' ')).toBe(traits);
  expect(agent.getVersion()).toBe(version);
});

it('finds an element on a scrolled page', () => {
  document.body.style.cssText = 'margin: 0; height: 5000px; padding-top: 300px';
  const box = document.createElement('div');
  box.style.cssText = 'height: 100px; overflow: auto';
  const svg = document.createElementNS('http://www.w3.org/2000/svg', 'svg');
  svg.setAttribute('height', '400');
  box.append(svg);
  document.body.append(box);
  box.scrollTop = 20;
  window.scrollTo(0, 100);
  expect(HyvAgent.getAgent().getElementPosition(svg)).toEqual({ x: 0, y: 280 });
  window.scrollTo(0, 0);
});
