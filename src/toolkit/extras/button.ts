import { HyvContainer } from '../../toolkit';
import type { HyvContext } from '../context/context';
import type { MouseInput } from '../interaction/input';

type Look = HyvContainer | null | undefined;
type State = 0 | 1 | 2 | 3;

/** Drawn by its owner once for each state; only the present one is in sight. */
export class HyvButton extends HyvContainer {
  static readonly STATE_ENABLED = 0;
  static readonly STATE_OVER = 1;
  static readonly STATE_DOWN = 2;
  static readonly STATE_DISABLED = 3;

  private readonly __looks: Look[] = [];
  private __shown: State = HyvButton.STATE_ENABLED;
  private __enabled = false;
  private __toggleEnabled = false;
  private __toggled = false;
  private __tooltip: string | null = null;

  constructor(context: HyvContext, up: Look, over: Look, down: Look, disabled?: Look, id?: string | null) {
    super(context, id);
    this.setUpState(up);
    this.setOverState(over);
    this.setDownState(down);
    this.setDisabledState(disabled);
    this.setEnabled(true);
    this.initState();
  }

  setUpState(look: Look): void {
    this.__setLook(HyvButton.STATE_ENABLED, look);
  }

  setOverState(look: Look): void {
    this.__setLook(HyvButton.STATE_OVER, look);
  }

  setDownState(look: Look): void {
    this.__setLook(HyvButton.STATE_DOWN, look);
  }

  setDisabledState(look: Look): void {
    this.__setLook(HyvButton.STATE_DISABLED, look);
  }

  private __setLook(state: State, look: Look): void {
    if (look !== this.__looks[state]) {
      this.removeChild(this.__looks[state]);
      this.addChild(look);
      this.__looks[state] = look;
      look?.setAlpha(state === this.__shown ? 1 : 0);
    }
  }

  private __show(state: State): void {
    this.__shown = state;
    this.__looks.forEach((look, i) => {
      look?.setAlpha(i === state ? 1 : 0);
    });
  }

  isEnabled(): boolean {
    return this.__enabled;
  }

  /** The look follows with `initState`. */
  setEnabled(enabled: boolean): void {
    if (enabled !== this.__enabled) {
      this.__enabled = enabled;
      const change = enabled ? this.addEventListener : this.removeEventListener;
      for (const type of ['mouseover', 'mouseout', 'mousedown', 'mouseup', 'click']) {
        change.call(this, type, this.__hearMouse, false, this);
      }
    }
  }

  initState(): void {
    this.__show(this.__enabled ? HyvButton.STATE_ENABLED : HyvButton.STATE_DISABLED);
  }

  isToggleEnabled(): boolean {
    return this.__toggleEnabled;
  }

  setToggleEnabled(enabled: boolean): void {
    this.__toggleEnabled = enabled;
  }

  isToggled(): boolean {
    return this.__toggled;
  }

  setToggled(toggled: boolean): void {
    if (this.__toggleEnabled) {
      this.__toggled = toggled;
      this.__show(toggled ? HyvButton.STATE_DOWN : HyvButton.STATE_ENABLED);
    }
  }

  getTooltip(): string | null {
    return this.__tooltip;
  }

  setTooltip(text: string | null): void {
    this.__tooltip = text;
  }

  isClickEventPropagationStopped(): boolean {
    return true;
  }

  _logEvent(_event: MouseInput): void {}

  /** A button that is toggled stays down until the next click. */
  private __hearMouse(event: MouseInput): void {
    this._logEvent(event);
    if (event.type === 'click') {
      if (this.__toggleEnabled) {
        this.__toggled = !this.__toggled;
      }
      this.__show(this.__toggled ? HyvButton.STATE_DOWN : HyvButton.STATE_OVER);
    } else if (!this.__toggled) {
      const isOut = event.type === 'mouseout';
      const isDown = event.type === 'mousedown';
      this.__show(isOut ? HyvButton.STATE_ENABLED : isDown ? HyvButton.STATE_DOWN : HyvButton.STATE_OVER);
    }
  }

  setSize(width?: number, height?: number): void {
    for (const look of this.__looks as ({
      setWidth?(w: number): void;
      setHeight?(h: number): void;
    } | null)[]) {
      if (width) {
        look?.setWidth?.(width);
      }
      if (height) {
        look?.setHeight?.(height);
      }
    }
  }

  /** Moves what the looks are drawn of. */
  setX(x: number, offset: number): void {
    if (x) {
      for (const look of this.__looks) {
        for (const part of look?.__getChildren() ?? []) {
          part.setTranslateX(x - offset);
        }
      }
    }
  }
}
