import { HyvLockable } from '../lockable';
import { numberOr } from '../paint/number-or';

/** Something that a back-end draws around or over a display object; only one object at a time holds it. */
export class HyvBaseDrawEffect extends HyvLockable {
  private id?: string;

  getId(): string | undefined {
    return this.id;
  }

  setId(id?: string): void {
    this.id = id;
  }

  override clone(): this {
    const copy = new (this.constructor as new () => this)();
    this.mergeProps(copy);
    return copy;
  }

  /** Copies everything but the lock. */
  override mergeProps(target: HyvBaseDrawEffect): void {
    const locked = target.isLocked();
    Object.assign(target, this);
    if (locked) {
      target.__lock();
    } else {
      target.__unlock();
    }
  }
}

let bevels = 0;
let glows = 0;
let shadows = 0;

/** A lit edge and one in shade. */
export class HyvBevel extends HyvBaseDrawEffect {
  static readonly TYPE_INNER = 'inner';
  static readonly TYPE_OUTER = 'outer';
  static readonly TYPE_FULL = 'full';

  _Id: string;
  _distance: number;
  _angle: number;
  _hilightRgba: string;
  _shadowRgba: string;
  _blurX: number;
  _blurY: number;
  _strength: number;
  _quality: number;
  _type?: string | null;
  _bKnockout = false;

  constructor(
    distance?: number | null,
    angle?: number | null,
    hilightRgba?: string | null,
    shadowRgba?: string | null,
    blurX?: number | null,
    blurY?: number | null,
    strength?: number | null,
    quality?: number | null,
    type?: string | null,
  ) {
    super();
    bevels += 1;
    this._Id = `bv${bevels}`;
    this._distance = numberOr(distance, 4);
    this._angle = numberOr(angle, 45);
    this._hilightRgba = hilightRgba || 'rgba(255,255,255,1)';
    this._shadowRgba = shadowRgba || 'rgba(0,0,0,1)';
    this._blurX = numberOr(blurX, 4);
    this._blurY = numberOr(blurY, 4);
    this._strength = numberOr(strength, 1);
    this._quality = numberOr(quality, 1);
    this._type = type;
  }
}

export class HyvGlow extends HyvBaseDrawEffect {
  _Id: string;
  _rgba: string;
  _blurX: number;
  _blurY: number;
  _strength: number;
  _quality: number;
  _bInner: boolean;
  _bKnockout: boolean;

  constructor(
    rgba?: string | null,
    blurX?: number | null,
    blurY?: number | null,
    strength?: number | null,
    quality?: number | null,
    inner = false,
    knockout = false,
  ) {
    super();
    glows += 1;
    this._Id = `dg${glows}`;
    this._rgba = rgba || 'rgba(255,255,255,1)';
    this._blurX = numberOr(blurX, 4);
    this._blurY = numberOr(blurY, 4);
    this._strength = numberOr(strength, 1);
    this._quality = numberOr(quality, 1);
    this._bInner = inner;
    this._bKnockout = knockout;
  }
}

/** An angle of 45 degrees casts the shadow down and to the right. */
export class HyvShadow extends HyvBaseDrawEffect {
  _Id: string;
  _rgba: string;
  _distance: number;
  _blurX: number;
  _blurY: number;
  _angle: number;
  _strength: number;
  _quality: number;
  _bInner: boolean;
  _bKnockout = false;
  _bHide = false;

  constructor(
    rgba?: string | null,
    distance?: number | null,
    blurX?: number | null,
    blurY?: number | null,
    angle?: number | null,
    strength?: number | null,
    quality?: number | null,
    inner = false,
  ) {
    super();
    shadows += 1;
    this._Id = `ds${shadows}`;
    this._rgba = rgba || 'rgba(48,48,48,0.35)';
    this._distance = numberOr(distance, 4);
    this._blurX = numberOr(blurX, 4);
    this._blurY = numberOr(blurY, 4);
    this._angle = numberOr(angle, 45);
    this._strength = numberOr(strength, 1);
    this._quality = numberOr(quality, 1);
    this._bInner = inner;
  }
}
