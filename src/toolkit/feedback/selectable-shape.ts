/*
 * Adds hover and selection state to arcs, paths and polygons through one mixin. A call from
 * outside changes the shape itself and then its related objects. A real change sets the flag,
 * moves the shape within its layer and then has HyvSelectionEffectUtils paint it, which reads the
 * flags back from the shape.
 */
import { HyvArc } from '../shapes/arc';
import { HyvPath } from '../shapes/path';
import { HyvPolygon } from '../shapes/polygon';
import type { HyvShape } from '../shapes/shape';
import type { HyvSelectionEffectTransferObj } from './deferred-paint';
import type { HyvBaseDrawEffect } from './draw-effects';
import { HyvSelectionEffectUtils } from './selection-feedback';

/** Raises a shape that a finger rests on or that is selected above the others of its layer. */
export interface ZOrderManager {
  bringToFrontOfSelection(shape: HyvShape): void;
  pushToBackOfSelection(shape: HyvShape): void;
}

/** Something that shows the same feedback as the shape that it belongs to. */
export interface RelatedObject {
  SetSelectionMouseOverSelf?(hovered: boolean): void;
  SetSelectedSelf?(selected: boolean): void;
}

// biome-ignore lint/suspicious/noExplicitAny: a class can only be extended here when it takes any arguments
type ShapeClass = new (...args: any[]) => HyvShape;

/** Gives a kind of shape the feedback of data items. */
function selectable<Base extends ShapeClass>(Base: Base) {
  return class extends Base {
    _bSelecting = false;
    _bSelected = false;
    /**
     * Taken once when the shape is built; a later change of the default doesn't reach existing
     * shapes.
     */
    _selectionType = HyvSelectionEffectUtils.DEFAULT_SEL_TYPE;
    _bSelectedShadow = true;
    _selectionEffects?: HyvBaseDrawEffect[] | null;
    __pendingPaint?: HyvSelectionEffectTransferObj | null;
    /** The feedback's colours come from it. */
    _dataColor = '#000000';
    _relatedLogicalObjects: RelatedObject[] = [];
    _bZorder = true;
    _zOrderManager?: ZOrderManager | null;

    /**
     * Nothing is repainted here: the colour counts from the next change of state. Effects already
     * made keep the old one until DestroySelectionEffects drops them.
     */
    setDataColor(color: string): void {
      this._dataColor = color;
    }

    /**
     * Read when the effects are put on, so a shadow that is showing stays until the shape is
     * deselected.
     */
    setSelectedShadow(allowed: boolean): void {
      this._bSelectedShadow = allowed;
    }

    setZorder(moves: boolean): void {
      this._bZorder = moves;
    }

    setZOrderManager(manager?: ZOrderManager | null): void {
      this._zOrderManager = manager;
    }

    /**
     * Duplicates aren't filtered out: an object added twice is called twice.
     */
    addRelatedObject(object: RelatedObject): void {
      this._relatedLogicalObjects.push(object);
    }

    showHoverEffect(): void {
      this.SetSelectionMouseOver(true);
    }

    hideHoverEffect(): void {
      this.SetSelectionMouseOver(false);
    }

    isHoverEffectShown(): boolean {
      return this._bSelecting;
    }

    SetSelectionMouseOver(hovered: boolean): void {
      this.SetSelectionMouseOverSelf(hovered);
      for (const object of this._relatedLogicalObjects) {
        // Calls the variant for the object alone, so two shapes that are related to each other
        // don't call each other forever.
        object.SetSelectionMouseOverSelf?.(hovered);
      }
    }

    SetSelectionMouseOverSelf(hovered: boolean): void {
      if (hovered !== this._bSelecting) {
        // Set before the two calls below, since both read it.
        this._bSelecting = hovered;
        this.__moveInLayer(hovered);
        this.ApplySelectingState();
      }
    }

    isSelected(): boolean {
      return this._bSelected;
    }

    setSelected(selected: boolean): void {
      this.SetSelectedSelf(selected);
      for (const object of this._relatedLogicalObjects) {
        object.SetSelectedSelf?.(selected);
      }
    }

    SetSelectedSelf(selected: boolean): void {
      if (selected !== this._bSelected) {
        this._bSelected = selected;
        this.__moveInLayer(selected);
        this.ApplySelectionState();
      }
    }

    ApplySelectingState(): void {
      HyvSelectionEffectUtils.applySelectingState(this, this._dataColor);
    }

    ApplySelectionState(): void {
      HyvSelectionEffectUtils.applySelectionState(this, this._dataColor);
    }

    /**
     * Either state raises the shape, but it sinks only when both are gone. A selected shape that
     * the pointer leaves therefore stays in front.
     */
    private __moveInLayer(raised: boolean): void {
      if (!this._bZorder) {
        return;
      }
      if (raised) {
        this._zOrderManager?.bringToFrontOfSelection(this);
      } else if (!this._bSelecting && !this._bSelected) {
        this._zOrderManager?.pushToBackOfSelection(this);
      }
    }
  };
}

export class HyvSelectableArc extends selectable(HyvArc) {}

export class HyvSelectablePath extends selectable(HyvPath) {}

export class HyvSelectablePolygon extends selectable(HyvPolygon) {}
