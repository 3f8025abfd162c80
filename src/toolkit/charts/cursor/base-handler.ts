import {
  type HyvContext,
  type HyvDisplayable,
  HyvGeomUtils,
  HyvObj,
  HyvPoint,
  type HyvRectangle,
  readRectangle,
} from '../../../toolkit';
import type { Box } from '../../geometry/values';
import type { DataCursorHandler } from '../../series/graph-event-handler';
import type { HyvDataCursor } from './data-cursor';

/** An item that the cursor can stop at. */
export interface Match {
  /** Missing where no shape stands for the item alone. */
  obj?: HyvDisplayable;
  /** What it takes of the stage. */
  matchRegion: Box;
  sidx: number;
  gidx: number;
}

/** Which items compete with the nearest one along the axis of the groups: its group, those beside it, or none. */
export type Rivals = 'group' | 'span' | 'none';

/** Lets a data cursor follow the finger. A graph says what there is to read: all places are of the stage. */
export class HyvDCEH extends HyvObj implements DataCursorHandler {
  protected __isHorizontal = false;
  protected __rivals: Rivals = 'span';
  private __shown = false;

  constructor(
    private readonly __context: HyvContext,
    private readonly __cursor: HyvDataCursor,
  ) {
    super();
  }

  isDataCursorShown(): boolean {
    return this.__shown;
  }

  /** Answers whether the point lies in the plot area. */
  processMove(pageX: number, pageY: number, target?: HyvDisplayable | null): boolean {
    const point = target && this.__context.getRelativePosition(pageX, pageY);
    const plot = point ? this.getActionablePlotRect(point.x, point.y) : null;
    if (target) {
      this.__shown = !!plot;
    }
    const match = point && plot && this.getClosestMatch(point.x, point.y, target, plot);
    if (match) {
      this.__show(match, point, plot);
    } else {
      this.processEnd();
    }
    return !!plot;
  }

  processEnd(): void {
    this.__cursor.setVisible(false);
  }

  processOut({ x, y }: HyvPoint): void {
    if (!readRectangle(this.getPlotRect()).containsPoint(x, y)) {
      this.processEnd();
    }
  }

  private __show(match: Match, { x, y }: HyvPoint, plot: HyvRectangle): void {
    const item = HyvGeomUtils.getCenterPoint(match.matchRegion);
    const isOnItem = this.__cursor.getBehavior() === 'SNAP';
    this.__cursor.setBounds(plot);
    this.__cursor.setCurrentPoint(
      isOnItem
        ? new HyvPoint(clamp(item.x, plot.x, plot.w), clamp(item.y, plot.y, plot.h))
        : new HyvPoint(x, y),
    );
    this.__cursor.setText(this.getTooltipText(match));
    this.__cursor.__setItem(item, this.getSeriesColor(match.sidx, match.gidx));
    this.__cursor.Render();
  }

  /** The item that a finger points at: first it chooses the group, then the value. */
  getClosestMatch(x: number, y: number, target: HyvDisplayable, plot: HyvRectangle): Match | null {
    const matches: Match[] = [];
    const found = this.findMatches(x, y, target, matches, plot, this.getTargetSeriesIndex());
    if (found) {
      return found;
    }
    const isHorizontal = this.__isHorizontal;
    const nearest = HyvDCEH.GetClosestMatchesFirstDirection(matches, isHorizontal, x, y);
    const last = nearest[nearest.length - 1];
    const [along, size] = isHorizontal ? (['y', 'h'] as const) : (['x', 'w'] as const);
    const from = Math.min(...nearest.map(({ matchRegion }) => matchRegion[along]));
    const to = Math.max(...nearest.map(({ matchRegion }) => matchRegion[along] + matchRegion[size]));
    const isRival = ({ gidx, matchRegion }: Match): boolean => {
      const place = HyvGeomUtils.getCenterPoint(matchRegion)[along];
      return this.__rivals === 'group' ? gidx === last.gidx : place >= from && place <= to;
    };
    const chosen = this.__rivals === 'none' ? nearest : matches.filter(isRival);
    return HyvDCEH.GetClosestMatchSecondDirection(chosen, isHorizontal, x, y);
  }

  /** Those nearest along the axis of the groups. */
  static GetClosestMatchesFirstDirection(
    matches: Match[],
    isHorizontal: boolean,
    x: number,
    y: number,
  ): Match[] {
    let least = Number.POSITIVE_INFINITY;
    let nearest: Match[] = [];
    for (const match of matches) {
      const center = HyvGeomUtils.getCenterPoint(match.matchRegion);
      const distance = Math.abs(isHorizontal ? center.y - y : center.x - x);
      if (distance < least) {
        least = distance;
        nearest = [];
      }
      if (distance === least) {
        nearest.push(match);
      }
    }
    return nearest;
  }

  static GetClosestMatchSecondDirection(
    matches: Match[],
    isHorizontal: boolean,
    x: number,
    y: number,
  ): Match | null {
    return HyvDCEH.GetClosestMatchesFirstDirection(matches, !isHorizontal, x, y)[0] ?? null;
  }

  static getGlobalBounds(shape: HyvDisplayable): HyvRectangle | null {
    return shape.getDimensions(shape.getContext().getStage());
  }

  getPlotRect(): HyvRectangle | null {
    return null;
  }

  /** The plot area, unless the point lies outside. */
  getActionablePlotRect(_x: number, _y: number): HyvRectangle | null {
    return null;
  }

  getSeriesColor(_series: number, _group: number): string {
    return 'black';
  }

  getTooltipText(_match: Match): string | null {
    return 'Base class should override';
  }

  getTargetSeriesIndex(): number {
    return -1;
  }

  /** Adds all that the cursor may stop at, or answers where it has to. */
  findMatches(
    _x: number,
    _y: number,
    _target: HyvDisplayable,
    _matches: Match[],
    _plot: HyvRectangle,
    _series: number,
  ): Match | null {
    return null;
  }
}

function clamp(place: number, start: number, length: number): number {
  return Math.max(start, Math.min(place, start + length));
}
