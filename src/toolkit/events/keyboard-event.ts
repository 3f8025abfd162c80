/*
 * Carries the data of a key press and tells plus, equals, minus and underscore apart. One key code
 * can stand for two characters, so the static tests combine it with the shift state and choose the
 * expected code by browser. They take any object with those two fields, so no instance is needed.
 */
import { HyvAgent } from '../agent/agent';
import { HyvBaseEvent } from './base-event';

/**
 * The least that the static tests need; a native keyboard event fits as well.
 */
interface Key {
  keyCode: number;
  shiftKey: boolean;
}

export class HyvKeyboardEvent extends HyvBaseEvent {
  static readonly TAB = 9;
  static readonly ENTER = 13;
  static readonly SHIFT = 16;
  static readonly CONTROL = 17;
  static readonly ESCAPE = 27;
  static readonly SPACE = 32;
  static readonly PAGE_UP = 33;
  static readonly PAGE_DOWN = 34;
  static readonly LEFT_ARROW = 37;
  static readonly UP_ARROW = 38;
  static readonly RIGHT_ARROW = 39;
  static readonly DOWN_ARROW = 40;
  static readonly DELETE = 46;
  static readonly ZERO = 48;
  static readonly A = 65;
  static readonly F = 70;
  static readonly M = 77;
  static readonly NUMPAD_ZERO = 96;
  static readonly NUMPAD_PERIOD = 110;
  static readonly PERIOD = 190;
  static readonly FORWARD_SLASH = 191;
  static readonly OPEN_BRACKET = 219;
  static readonly BACK_SLASH = 220;
  static readonly CLOSE_BRACKET = 221;
  /**
   * Outside Gecko two characters share a code: 187 is plus with shift and equals without, 189 is
   * underscore with shift and minus without.
   */
  static readonly WEBKIT_EQUALS = 187;
  static readonly WEBKIT_MINUS = 189;
  static readonly GECKO_UNDERSCORE = 0;
  static readonly GECKO_EQUALS = 61;
  static readonly GECKO_PLUS = 107;
  static readonly GECKO_MINUS = 109;

  constructor(
    type: string,
    public bubbles: boolean,
    public cancelable: boolean,
    public view: Window | null,
    public charCode: number,
    public keyCode: number,
    public keyLocation: number,
    public ctrlKey: boolean,
    public altKey: boolean,
    public shiftKey: boolean,
    public repeat: boolean,
    public locale?: string,
  ) {
    // Only the type is passed on, so the target starts as null.
    super(type);
  }

  static isPlus(event: Key): boolean {
    // With shift held, 107 counts in Gecko and 187 elsewhere; 187 without shift is left to
    // isEquals.
    return event.shiftKey && isKey(event, HyvKeyboardEvent.GECKO_PLUS, HyvKeyboardEvent.WEBKIT_EQUALS);
  }

  static isEquals(event: Key): boolean {
    return !event.shiftKey && isKey(event, HyvKeyboardEvent.GECKO_EQUALS, HyvKeyboardEvent.WEBKIT_EQUALS);
  }

  static isMinus(event: Key): boolean {
    return !event.shiftKey && isKey(event, HyvKeyboardEvent.GECKO_MINUS, HyvKeyboardEvent.WEBKIT_MINUS);
  }

  static isUnderscore(event: Key): boolean {
    // The Gecko code is 0, so a code must be compared by value and never tested for being truthy.
    return event.shiftKey && isKey(event, HyvKeyboardEvent.GECKO_UNDERSCORE, HyvKeyboardEvent.WEBKIT_MINUS);
  }
}

/** Browsers number the keys beside the digits in two ways. */
function isKey({ keyCode }: Key, gecko: number, others: number): boolean {
  // The agent is asked on every call, so nothing about the browser is remembered here.
  return keyCode === (HyvAgent.getAgent().isGecko() ? gecko : others);
}
