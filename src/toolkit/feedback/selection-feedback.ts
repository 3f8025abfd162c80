import type { HyvDisplayable } from '../display/displayable';
import { utilityClass } from '../object-model';
import type { HyvFill } from '../paint/fill';
import { HyvSolidFill } from '../paint/solid-fill';
import { HyvSolidStroke } from '../paint/solid-stroke';
import type { HyvStroke } from '../paint/stroke';
import type { HyvShape } from '../shapes/shape';
import { HyvSelectionEffectTransferObj, type PaintedLater, PerformStrokeFillUpdate } from './deferred-paint';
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
  _savedUpStroke?: HyvStroke | null;
  _savedUpFill?: HyvFill | null;
  _savedHoverStroke?: HyvStroke | null;
  _savedHoverFill?: HyvFill | null;
  _savedSelectionStroke?: HyvStroke | null;
  _savedSelectionFill?: HyvFill | null;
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
  ApplySelectingFilters: doNothing,
  ApplySelectingNoFilters: doNothing,
  ApplySelectingStrokeFill,
  applySelectionState,
  ApplySelectionFilters,
  ApplySelectionNoFilters,
  ApplySelectionStrokeFill,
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

/** For functions that replace a step of the feedback. */
function doNothing(): void {}

function hasFilters(shape: Selectable): boolean {
  return shape._selectionType !== HyvSelectionEffectUtils.SEL_TYPE_STROKE_NO_FILTERS;
}

/** The shape calls it whenever a finger comes to rest on it or leaves it. */
function applySelectingState(shape: Selectable, dataColor: string): void {
  saveOwnPaint(shape);
  shape._savedHoverStroke = shape._bSelecting ? createSelectingStroke(dataColor) : shape._savedUpStroke;
  shape._savedHoverFill = shape._savedUpFill;
  HyvSelectionEffectUtils[hasFilters(shape) ? 'ApplySelectingFilters' : 'ApplySelectingNoFilters']();
  HyvSelectionEffectUtils.ApplySelectingStrokeFill(shape);
}

/** The shape calls it whenever it is selected or no longer so. With filters, effects join what it shows already. */
function applySelectionState(shape: Selectable, dataColor: string): void {
  saveOwnPaint(shape);
  shape._savedSelectionStroke = shape._bSelecting ? shape._savedHoverStroke : shape._savedUpStroke;
  shape._savedSelectionFill = shape._savedUpFill;
  HyvSelectionEffectUtils[hasFilters(shape) ? 'ApplySelectionFilters' : 'ApplySelectionNoFilters'](
    shape,
    dataColor,
  );
  HyvSelectionEffectUtils.ApplySelectionStrokeFill(shape);
}

function saveOwnPaint(shape: Selectable): void {
  if (shape._savedUpStroke === undefined) {
    shape._savedUpStroke = shape.getStroke() ?? null;
    shape._savedUpFill = shape.getFill() ?? null;
  }
}

function paint(shape: Selectable, stroke?: HyvStroke | null, fill?: HyvFill | null): void {
  const update = new HyvSelectionEffectTransferObj(stroke, fill);
  HyvSelectionEffectUtils.PerformStrokeFillUpdate(shape, update, true);
}

/** A resting finger changes the stroke alone, and takes a fill along that still waits. */
function ApplySelectingStrokeFill(shape: Selectable): void {
  if (shape._bSelecting) {
    paint(shape, shape._savedHoverStroke, shape.__pendingPaint?._fill);
  } else {
    ApplySelectionStrokeFill(shape);
  }
}

function ApplySelectionStrokeFill(shape: Selectable): void {
  if (shape._bSelected) {
    paint(shape, shape._savedSelectionStroke, shape._savedSelectionFill);
  } else if (shape._bSelecting) {
    paint(shape, shape._savedHoverStroke, shape._savedHoverFill);
  } else {
    paint(shape, shape._savedUpStroke, shape._savedUpFill);
  }
}

function ApplySelectionNoFilters(shape: Selectable, dataColor: string): void {
  if (shape._bSelected) {
    shape._savedSelectionStroke = new HyvSolidStroke(dataColor, 1, 1);
    shape._savedSelectionFill = new HyvSolidFill('#ffffff', 1);
  }
}

function ApplySelectionFilters(shape: Selectable, dataColor: string): void {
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
