import { HyvObj } from '../object-model';

/** What the toolkit asks of the browser that it runs in. */
export abstract class HyvAgent extends HyvObj {
  static readonly IE_PLATFORM = 'ie';
  static readonly GECKO_PLATFORM = 'gecko';
  static readonly WEBKIT_PLATFORM = 'webkit';
  static readonly OPERA_PLATFORM = 'opera';
  static readonly UNKNOWN_PLATFORM = 'unknown';
  static readonly WINDOWS_OS = 'Windows';
  static readonly SOLARIS_OS = 'Solaris';
  static readonly MAC_OS = 'Mac';
  static readonly UNKNOWN_OS = 'Unknown';

  private static __agent?: HyvAgent;

  /** The same one for as long as the page lives. */
  static getAgent(): HyvAgent {
    HyvAgent.__agent ??= HyvAgentImpl.getAgent();
    return HyvAgent.__agent;
  }

  abstract isTouchDevice(): boolean;
  abstract isSafari(): boolean;
  abstract isWebkit(): boolean;
  abstract isGecko(): boolean;
  abstract isChrome(): boolean;
  abstract isRightToLeft(): boolean;
  abstract getPlatform(): string;
  /** The user agent's text in lower case. */
  abstract getName(): string;
  abstract getVersion(): number | undefined;
  /** Where the element stands on the page, however that is scrolled. */
  abstract getElementPosition(element: Element): { x: number; y: number };
  abstract elementFromPagePoint(clientX: number, clientY: number): Element | null;
}

/** Reads the answers from the user agent's text. */
export class HyvAgentImpl extends HyvAgent {
  private static __detected?: HyvAgentImpl;

  constructor(
    private readonly __platform: string,
    private readonly __version?: number,
  ) {
    super();
  }

  static InitClass(): void {
    HyvAgentImpl.__detected = undefined;
  }

  static override getAgent(): HyvAgentImpl {
    HyvAgentImpl.__detected ??= detect();
    return HyvAgentImpl.__detected;
  }

  static guessOS(): string | undefined {
    const name = readName();
    if (name.includes('win')) {
      return HyvAgent.WINDOWS_OS;
    }
    if (name.includes('mac')) {
      return HyvAgent.MAC_OS;
    }
    return name.includes('sunos') ? HyvAgent.SOLARIS_OS : undefined;
  }

  static guessVersion(): number {
    return Number.parseFloat(navigator.appVersion);
  }

  static _parseFloatVersion(text: string, pattern: RegExp): number | undefined {
    const version = pattern.exec(text)?.[1];
    return version ? Number.parseFloat(version) : undefined;
  }

  isTouchDevice(): boolean {
    return HyvAgent.getAgent() instanceof HyvSafariMobileAgent;
  }

  isSafari(): boolean {
    return HyvAgentImpl.__detected instanceof HyvSafariAgent && !this.isChrome();
  }

  isWebkit(): boolean {
    return this.__platform === HyvAgent.WEBKIT_PLATFORM;
  }

  /** Others call themselves "like Gecko", without the slash. */
  isGecko(): boolean {
    return readName().includes('gecko/');
  }

  isChrome(): boolean {
    return readName().includes('chrome/');
  }

  isRightToLeft(): boolean {
    return document.documentElement.dir === 'rtl';
  }

  getPlatform(): string {
    return this.__platform;
  }

  getName(): string {
    return readName();
  }

  getVersion(): number | undefined {
    return this.__version;
  }

  getElementPosition(element: Element): { x: number; y: number } {
    const { left, top } = element.getBoundingClientRect();
    const zoom = getUnmeasuredZoom(element);
    return { x: left * zoom + window.scrollX, y: top * zoom + window.scrollY };
  }

  elementFromPagePoint(clientX: number, clientY: number): Element | null {
    return document.elementFromPoint(clientX, clientY);
  }
}

export class HyvSafariAgent extends HyvAgentImpl {
  constructor(version?: number) {
    super(HyvAgent.WEBKIT_PLATFORM, version);
  }
}

export class HyvSafariMobileAgent extends HyvSafariAgent {}

function readName(): string {
  return navigator.userAgent.toLowerCase();
}

function detect(): HyvAgentImpl {
  const name = readName();
  if (/opera|msie/.test(name) || !/applewebkit|safari/.test(name)) {
    return new HyvAgentImpl(HyvAgent.UNKNOWN_PLATFORM, HyvAgentImpl.guessVersion());
  }
  const version = HyvAgentImpl._parseFloatVersion(name, /applewebkit\/(\d+(?:\.\d+)*)/);
  // An iPad calls itself a Mac, but those have no touch screen.
  const isMobile =
    /mobile|android/.test(name) || (name.includes('macintosh') && navigator.maxTouchPoints > 0);
  return isMobile ? new HyvSafariMobileAgent(version) : new HyvSafariAgent(version);
}

/** Web views that don't know the zoom around an element measure its box without it. */
export function getUnmeasuredZoom(element: Element | null): number {
  return !element || element.currentCSSZoom
    ? 1
    : Number(getComputedStyle(element).zoom || 1) * getUnmeasuredZoom(element.parentElement);
}
