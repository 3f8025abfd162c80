import { HyvObj } from '../object-model';
import { HyvBaseEvent } from './base-event';

export class HyvTouchEvent extends HyvBaseEvent {}

/** A finger as it was at one event. */
export class HyvTouch extends HyvObj {
  readonly clientX: number;
  readonly clientY: number;
  readonly screenX: number;
  readonly screenY: number;
  readonly pageX: number;
  readonly pageY: number;
  /** The element on which the finger went down. */
  readonly target: EventTarget;
  readonly identifier: number;

  /** Of a finger, or of a click that stands for one. */
  constructor(native: Touch | MouseEvent) {
    super();
    this.clientX = native.clientX;
    this.clientY = native.clientY;
    this.screenX = native.screenX;
    this.screenY = native.screenY;
    this.pageX = native.pageX;
    this.pageY = native.pageY;
    this.target = native.target as EventTarget;
    const { identifier } = native as Touch;
    this.identifier = Number.isFinite(identifier) ? identifier : 1;
  }
}
