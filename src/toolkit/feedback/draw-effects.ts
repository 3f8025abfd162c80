/*
 * Keeps the settings of bevels, glows and shadows as plain fields for a back-end to read; nothing
 * is drawn here. The constructors replace what isn't given with defaults. Each new effect takes a
 * number of its own into its id, and mergeProps hands that id on when an effect is copied.
 */
import { Definable } from '../lockable';
import { numberOr } from '../plain-values';
import { uniqueNumber } from '../unique-id';

/** Something that a back-end draws around or over a display object; only one object at a time holds it. */
export class HyvBaseDrawEffect extends Definable {
  /** A copy answers to the same id. */
  override mergeProps(target: HyvBaseDrawEffect): void {
    // The id is set after the base class has merged its part, and replaces the one that the target
    // got when it was built.
    super.mergeProps(target);
    target.setId(this.getId());
  }
}

/** A lit edge and one in shade. */
export class HyvBevel extends HyvBaseDrawEffect {
  static readonly TYPE_INNER = 'inner';
  static readonly TYPE_OUTER = 'outer';
  static readonly TYPE_FULL = 'full';

  /**
   * The initializer runs for every instance, so two bevels with equal settings still have
   * different ids.
   */
  _Id = `bv${uniqueNumber()}`;
  _distance: number;
  _angle: number;
  _hilightRgba: string;
  _shadowRgba: string;
  _blurX: number;
  _blurY: number;
  _strength: number;
  _quality: number;
  /**
   * Has no default: null or undefined stays as given.
   */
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
    this._distance = numberOr(distance, 4);
    this._angle = numberOr(angle, 45);
    // An empty string counts as not given here, since || tests for any falsy value.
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
  _Id = `dg${uniqueNumber()}`;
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
  _Id = `ds${uniqueNumber()}`;
  _rgba: string;
  _distance: number;
  _blurX: number;
  _blurY: number;
  _angle: number;
  _strength: number;
  _quality: number;
  _bInner: boolean;
  /**
   * Unlike a glow's, this isn't a constructor parameter; it starts as false and is changed on the
   * finished shadow.
   */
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
    // The default is a dark grey at 35% opacity, where glows and bevels start from opaque colours.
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
