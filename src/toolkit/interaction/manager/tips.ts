/*
 * Keeps the tip and the magnifying lens of one component, drawing both through managers that it
 * gets from the context. showTooltip asks the item for a value or a name, draws it and records
 * this component as the tip's owner; hideOwnTooltip compares against that record.
 * ProcessMagnifyStart and ProcessMagnify place the lens, and _isMagnifyShown sends the text to the
 * lens's own tip until hideMagnifier ends it. The methods that say what is allowed or magnified
 * are defaults for subclasses, and with these no lens appears.
 */
import type { HyvContext } from '../../context/context';
import type { HyvContainer } from '../../display/container';
import type { HyvDisplayable } from '../../display/displayable';
import { HyvPoint, type HyvRectangle } from '../../geometry/values';
import type { LogicalObject } from '../logical-object';
import type { HyvMagnifyLens } from '../popups/lens';
import type { HyvCustomTooltipManager } from '../popups/popup-manager';
import { ItemManager } from './items';

type Item = LogicalObject | null;

/** The components of a context share one tip. Each hides it only when it shows something of its own. */
const tipOwners = new WeakMap<HyvContext, TipManager>();

/** Shows the values and names of items, and what a finger covers. */
export abstract class TipManager extends ItemManager {
  readonly CustomTooltipManager: HyvCustomTooltipManager = this._context.getCustomTooltipManager();
  protected TooltipsEnabled = true;
  protected _isMagnifyShown = false;

  setTooltipsEnabled(enabled: boolean): void {
    this.TooltipsEnabled = enabled;
  }

  getTooltipsEnabled(): boolean {
    return this.TooltipsEnabled;
  }

  TooltipLaunched(_text: string, _color: string | null): void {}

  TooltipHidden(): void {}

  hideTooltip(): void {
    tipOwners.delete(this._context);
    this._context.getTooltipManager().hideTooltip();
    // While the lens shows, the text is drawn by the custom tooltip manager, so it has to be
    // hidden there too. The lens itself stays.
    if (this._isMagnifyShown) {
      this.CustomTooltipManager.hideTooltip();
    }
    this.TooltipHidden();
  }

  protected hideOwnTooltip(): void {
    if (tipOwners.get(this._context) === this) {
      this.hideTooltip();
    }
  }

  /** Shows an item's value, or else its name; answers whether it has any. */
  protected showTooltip(target: HyvDisplayable | null, item: Item, pageX: number, pageY: number): boolean {
    const { x, y } = this.getStagePoint(pageX, pageY);
    const datatip = this.TooltipsEnabled && item?.getDatatip?.(target, x, y);
    // An empty value falls through to the name. With tips switched off both are skipped, and the
    // old tip of this component goes.
    const text = datatip || (this.TooltipsEnabled && item?.getTooltip?.(target, x, y));
    if (!text) {
      this.hideOwnTooltip();
      return false;
    }
    this.CustomTooltipManager.clearActionTooltip();
    const color = this.GetTooltipColor(item, x, y);
    const tips = this._context.getTooltipManager();
    if (this._isMagnifyShown) {
      this.CustomTooltipManager.showMagnifyDatatip(pageX, pageY, text, color);
    } else if (datatip) {
      tips.showDatatip(pageX, pageY, text, color);
    } else {
      tips.showTooltip(pageX, pageY, text, null, true, color);
    }
    // Recorded only when there is text: a component whose tip was replaced no longer matches, so
    // its hideOwnTooltip leaves the new one alone.
    tipOwners.set(this._context, this);
    this.TooltipLaunched(text, color);
    return true;
  }

  GetTooltipColor(item: Item, _x?: number, _y?: number): string | null {
    return item?.getDatatipColor?.() ?? null;
  }

  protected getStagePoint(pageX: number, pageY: number): HyvPoint {
    // Page coordinates serve as they are when the context gives no position on the stage.
    return this._context.getRelativePosition(pageX, pageY) ?? new HyvPoint(pageX, pageY);
  }

  /**
   * Passes without an item. With one, the point has to lie in the allowed region, where null means
   * no limit, and the overridable check has to agree.
   */
  IsTooltipShowable(item: Item, point: HyvPoint): boolean {
    const region = item && this.GetTooltipsAllowedRegion(item);
    return (
      !item ||
      ((!region || region.containsPoint(point.x, point.y)) && this.IsTooltipShowableInternal(item, point))
    );
  }

  IsTooltipShowableInternal(_item: Item, _point: HyvPoint): boolean {
    return true;
  }

  GetTooltipsAllowedRegion(_item: Item): HyvRectangle | null {
    return null;
  }

  IsMagnifyLensEnabled(): boolean {
    return false;
  }

  /** Where the lens is offered; nowhere, unless a component says so. */
  GetMagnifyLensRegion(_point: HyvPoint, _item: Item): HyvRectangle | null {
    return null;
  }

  GetMagnifyContent(_pagePoint: HyvPoint): HyvContainer | null {
    return null;
  }

  GetMagnifyLens(): HyvMagnifyLens {
    return this.CustomTooltipManager.getMagnifyLens();
  }

  ProcessMagnifyStart(pagePoint: HyvPoint, item: Item): void {
    if (this.IsMagnifyLensEnabled()) {
      // Otherwise a lens still filled from an earlier finger would keep that content.
      this.GetMagnifyLens().setDirty(true);
      this.ProcessMagnify(pagePoint, item);
    }
  }

  ProcessMagnify(pagePoint: HyvPoint, item: Item): boolean {
    if (!this.IsMagnifyLensEnabled()) {
      return false;
    }
    const point = this.getStagePoint(pagePoint.x, pagePoint.y);
    if (!this.GetMagnifyLensRegion(point, item)) {
      this.hideMagnifier();
      return false;
    }
    const lens = this.GetMagnifyLens();
    if (lens.isDirty()) {
      const content = this.GetMagnifyContent(pagePoint);
      if (content) {
        lens.updateMagnifyContent(content);
      }
      // Reset even when there is no content, so that it is asked for once per start and not at
      // each move.
      lens.setDirty(false);
    }
    lens.UpdatePosition(point.x, point.y);
    this.CustomTooltipManager.showMagnifyLens(pagePoint.x, pagePoint.y, lens);
    this._isMagnifyShown = true;
    return false;
  }

  /**
   * Also runs when a finger leaves the region, so it must do nothing without a lens: the tooltip
   * manager that it hides things in comes from the context.
   */
  protected hideMagnifier(): void {
    if (this._isMagnifyShown) {
      this.CustomTooltipManager.hideMagnifyLens();
      this.CustomTooltipManager.hideTooltip();
      this._isMagnifyShown = false;
    }
  }
}
