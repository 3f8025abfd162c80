import type { HyvContext } from '../context/context';
import type { HyvContainer } from '../display/container';
import type { HyvDisplayable } from '../display/displayable';
import { _getDimForced } from '../display/measure';
import { HyvSelectionEffectUtils } from '../feedback/selection-feedback';
import { HyvRectangle } from '../geometry/values';
import { HyvPath } from '../shapes/path';
import { MarkerFeedback } from './marker-feedback';
import { getBuiltinMarkerInfo, getCustomMarkerInfo } from './marker-templates';
import * as types from './marker-types';

type ImageSource = string | null | undefined;
/** The images of a marker: as it is, selected, under a finger, and both. */
type Images = [ImageSource, ImageSource, ImageSource, ImageSource];
/** A built-in shape's number, the id of a custom one, or up to four images. */
export type MarkerType = number | string | ImageSource[] | null | undefined;

interface Look {
  type: number;
  images?: Images;
  /** What a custom or human marker is drawn after. */
  template?: HyvContainer;
}

/** A symbol that is drawn into a box: the dot of a chart's point, a legend's sign, a place on a map. */
export class HyvMarker extends MarkerFeedback {
  static readonly NONE = types.NONE;
  static readonly CIRCLE = types.CIRCLE;
  static readonly SQUARE = types.SQUARE;
  static readonly DIAMOND = types.DIAMOND;
  static readonly TRIANGLE_UP = types.TRIANGLE_UP;
  static readonly TRIANGLE_DOWN = types.TRIANGLE_DOWN;
  static readonly PLUS = types.PLUS;
  static readonly HUMAN = types.HUMAN;
  static readonly ROUNDED_RECTANGLE = types.ROUNDED_RECTANGLE;
  static readonly CUSTOM = types.CUSTOM;
  static readonly IMAGE = types.IMAGE;
  static readonly IMAGE_SOURCE = 0;
  static readonly IMAGE_SOURCE_SELECTED = 1;
  static readonly IMAGE_SOURCE_HOVER = 2;
  static readonly IMAGE_SOURCE_HOVER_SELECTED = 3;
  static readonly DEFAULT_UNDERLAY_TYPE = types.SQUARE;
  static readonly DEFAULT_UNDERLAY_COLOR = '#8f808080';
  static readonly convertShapeString = types.convertShapeString;
  static readonly isBuiltInShape = types.isBuiltInShape;

  private readonly __box: HyvRectangle;
  private readonly __sx: number;
  private readonly __sy: number;
  private readonly __images?: Images;
  private __selectable = false;
  private __text?: HyvDisplayable | null;

  /** The scales let the box grow from its top left corner. */
  constructor(
    context: HyvContext,
    type: MarkerType,
    x: number,
    y: number,
    width?: number | null,
    height?: number | null,
    id?: string | null,
    sx?: number | null,
    sy?: number | null,
    private readonly __maintainAspect = false,
  ) {
    const { type: code, images, template } = chooseLook(context, type);
    const isCustom = code === types.CUSTOM;
    const kind = template instanceof HyvPath ? 'path' : 'g';
    super(context, context.getImplFactory().newMarker(code, id, isCustom ? kind : undefined));
    const size = isCustom && template && !(width && height) ? _getDimForced(context, template) : null;
    this.__box = new HyvRectangle(x, y, width || size?.w, height || size?.h);
    this.__sx = sx || 1;
    this.__sy = sy || 1;
    this.__images = images;
    // The peer already asks for all of the above while it draws.
    this.__impl.setBounds(
      this.__box.x,
      this.__box.y,
      this.getScaledWidth(),
      this.getScaledHeight(),
      template,
    );
  }

  getType(): number {
    return this.__impl.getType() as number;
  }

  getX(): number {
    return this.__box.x;
  }

  getY(): number {
    return this.__box.y;
  }

  getWidth(): number {
    return this.__box.w;
  }

  getHeight(): number {
    return this.__box.h;
  }

  getSx(): number {
    return this.__sx;
  }

  getSy(): number {
    return this.__sy;
  }

  getScaledWidth(): number {
    return this.__box.w * this.__sx;
  }

  getScaledHeight(): number {
    return this.__box.h * this.__sy;
  }

  getSize(): number {
    return Math.max(this.getScaledWidth(), this.getScaledHeight());
  }

  getMaintainAspect(): boolean {
    return this.__maintainAspect;
  }

  GetMarkerImage(state: number): string | null {
    return this.__images?.[state] ?? null;
  }

  isSelectable(): boolean {
    return this.__selectable;
  }

  setSelectable(selectable: boolean): void {
    this.__selectable = selectable;
    this.setCursor(selectable ? HyvSelectionEffectUtils.getSelectingCursor() : null);
  }

  /** The text follows the marker's opacity and visibility. */
  setText(text?: HyvDisplayable | null): void {
    this.__text = text;
  }

  override setAlpha(alpha: number): void {
    super.setAlpha(alpha);
    this.__text?.setAlpha(alpha);
  }

  override setVisible(visible: boolean): void {
    super.setVisible(visible);
    this.__text?.setVisible(visible);
  }

  /** The outline stays as wide as it was however the marker is scaled. */
  override setHollow(color?: string | null): void {
    const width = (this.getStroke()?.getWidth() ?? 1) / Math.min(this.getScaleX(), this.getScaleY());
    super.setHollow(color, width);
  }
}

function chooseLook(context: HyvContext, type: MarkerType): Look {
  if (Array.isArray(type)) {
    const [normal, selected, hover, both] = type;
    return {
      type: types.IMAGE,
      images: [normal, selected || normal, hover || normal, both || selected || normal],
    };
  }
  if (types.isBuiltInShape(type)) {
    return { type, template: type === types.HUMAN ? getBuiltinMarkerInfo(context, 'human') : undefined };
  }
  const template = getCustomMarkerInfo(context, type);
  return template ? { type: types.CUSTOM, template } : { type: types.SQUARE };
}
