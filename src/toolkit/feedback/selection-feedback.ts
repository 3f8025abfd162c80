import type { HyvDisplayable } from '../display/displayable';
import { utilityClass } from '../object-model';
import { HyvSolidFill } from '../paint/solid-fill';
import { HyvSolidStroke } from '../paint/solid-stroke';
import type { HyvShape } from '../shapes/shape';
import { type Paint, type PaintedLater, PerformStrokeFillUpdate } from './deferred-paint';
import { type HyvBaseDrawEffect, HyvShadow } from './draw-effects';
import * as colors from './feedback-colors';
import { createSelectingStroke, createSelectionEffects } from './feedback-colors';

export interface ShowsEffects extends HyvShape {
  _selectionEffects?: HyvBaseDrawEffect[] | null;
}

/** What a shape keeps for its own feedback. */
export interface Selectable extends PaintedLater, ShowsEffects {
  /** Whether the pointer or a finger rests on it. */
  _bSelecting: boolean;
  _bSelected: boolean;
  _selectionType: number;
  _bSelectedShadow: boolean;
  /** As it was before the first feedback; the shape returns to it for its whole life. */
  _savedUpPaint?: Required<Paint>;
  _savedSelectionPaint?: Required<Paint>;
}

/** Shows which shape a finger rests on and which ones are selected. */
export const HyvSelectionEffectUtils = utilityClass({
  SEL_TYPE_STROKE_FILTERS: 0,
  SEL_TYPE_STROKE_NO_FILTERS: 1,
  /** What new shapes take; components change it where the web view draws no filters. */
  DEFAULT_SEL_TYPE: 0,
  ...colors,
  getSelectingCursor,
  applyDrawEffect,
  applySelectingState,
  applySelectionState,
  UpdateSelectionEffects,
  ClearSelectionEffects,
  DestroySelectionEffects,
  PerformStrokeFillUpdate,
});

function getSelectingCursor(): string {
  return 'pointer';
}

/** An effect that is there already is put in again, so that the back-end draws it anew. */
function applyDrawEffect(object: HyvDisplayable, effect: HyvBaseDrawEffect): void {
  const index = object.getDrawEffectIndex(effect);
  if (index >= 0) {
    object.removeDrawEffectAt(index);
    object.addDrawEffectAt(effect, index);
  } else {
    object.addDrawEffect(effect);
  }
}

/** The shape calls it whenever a finger comes to rest on it or leaves it. */
function applySelectingState(shape: Selectable, dataColor: string): void {
  const own = saveOwnPaint(shape);
  if (shape._bSelecting) {
    PerformStrokeFillUpdate(shape, { stroke: createSelectingStroke(dataColor) });
  } else {
    PerformStrokeFillUpdate(shape, (shape._bSelected && shape._savedSelectionPaint) || own);
  }
}

/** The shape calls it whenever it is selected or no longer so. With filters, effects join what it shows already. */
function applySelectionState(shape: Selectable, dataColor: string): void {
  const own = saveOwnPaint(shape);
  let paint = shape._bSelecting ? { stroke: createSelectingStroke(dataColor), fill: own.fill } : own;
  if (shape._selectionType === HyvSelectionEffectUtils.SEL_TYPE_STROKE_NO_FILTERS) {
    if (shape._bSelected) {
      paint = { stroke: new HyvSolidStroke(dataColor, 1, 1), fill: new HyvSolidFill('#ffffff', 1) };
    }
  } else {
    applySelectionFilters(shape, dataColor);
  }
  shape._savedSelectionPaint = paint;
  PerformStrokeFillUpdate(shape, paint);
}

function saveOwnPaint(shape: Selectable): Required<Paint> {
  shape._savedUpPaint ??= { stroke: shape.getStroke() ?? null, fill: shape.getFill() ?? null };
  return shape._savedUpPaint;
}

function applySelectionFilters(shape: Selectable, dataColor: string): void {
  if (!shape._bSelected) {
    ClearSelectionEffects(shape);
    return;
  }
  if (!shape._selectionEffects) {
    UpdateSelectionEffects(shape, dataColor);
  }
  for (const effect of shape._selectionEffects ?? []) {
    if (shape._bSelectedShadow || !(effect instanceof HyvShadow)) {
      applyDrawEffect(shape, effect);
    }
  }
}

function UpdateSelectionEffects(shape: Selectable, dataColor: string): void {
  shape._selectionEffects = createSelectionEffects(dataColor);
}

function ClearSelectionEffects(shape: ShowsEffects): void {
  for (const effect of shape._selectionEffects ?? []) {
    shape.removeDrawEffect(effect);
  }
}

/** The next selection makes new ones. */
function DestroySelectionEffects(shape: ShowsEffects): void {
  ClearSelectionEffects(shape);
  shape._selectionEffects = null;
}
