import type { HyvContainer } from '../display/container';
import type { HyvDisplayable } from '../display/displayable';
import type { HyvBaseDrawEffect } from '../feedback/draw-effects';
import type { HyvMatrix } from '../geometry/matrix';
import type { HyvPoint, HyvRectangle } from '../geometry/values';
import type { HyvClipPath } from '../paint/clip-path';
import type { HyvFill } from '../paint/fill';
import type { HyvStroke } from '../paint/stroke';
import type { HyvCSSStyle } from '../styles/css-style';

type Id = string | null;

/** What the shapes are made with, after their context; the back-ends make their peers with the same. */
export type ArcArguments = [
  cx?: number,
  cy?: number,
  rx?: number,
  ry?: number,
  start?: number,
  extent?: number,
  closure?: ArcClosure | null,
  id?: Id,
];
export type CircleArguments = [cx?: number, cy?: number, radius?: number, id?: Id];
export type OvalArguments = [cx?: number, cy?: number, rx?: number, ry?: number, id?: Id];
export type ImageArguments = [
  source?: string | null,
  x?: number,
  y?: number,
  width?: number | null,
  height?: number | null,
  id?: Id,
];
export type LineArguments = [x1?: number, y1?: number, x2?: number, y2?: number, id?: Id];
export type PathArguments = [commands?: string | PathCommands | null, id?: Id];
export type PointsArguments = [points?: number[] | null, id?: Id];
export type RectArguments = [x?: number, y?: number, width?: number, height?: number, id?: Id];

/** What a back-end draws for a display object. `setObj` is the first call on each. */
export interface DisplayablePeer {
  setObj(object: HyvDisplayable): void;
  getId(): string | null | undefined;
  setId(id?: string | null): void;
  getVisible(): boolean;
  setVisible(visible: boolean): void;
  getAlpha(): number;
  setAlpha(alpha: number): void;
  getCursor(): string | null | undefined;
  setCursor(cursor?: string | null): void;
  isMouseEnabled(): boolean;
  setMouseEnabled(enabled: boolean): void;
  getPixelHinting(): boolean;
  setPixelHinting(crisp: boolean): void;
  getCSSStyle(): HyvCSSStyle | null | undefined;
  setCSSStyle(style?: HyvCSSStyle | null): void;
  setMatrix(matrix?: HyvMatrix | null): void;
  setClipPath(clipPath?: HyvClipPath | null): void;
  applyDrawEffects(effects?: HyvBaseDrawEffect[] | null): void;
  /** The box of what is drawn, in the display object's own coordinates; null when it can't be measured. */
  getDimensions(): HyvRectangle | null;
  getDimensionsWithStroke(): HyvRectangle | null;
  addListener(type: string, capture: boolean): void;
  removeListener(type: string, capture: boolean): void;
  stageToLocal(point: HyvPoint): HyvPoint;
  localToStage(point: HyvPoint): HyvPoint;
  /** A static picture of what is drawn, or null where the back-end makes none. */
  createCopy(): HyvDisplayable | null;
  /** For test automation; the code of a key comes with its event. */
  dispatchDisplayableEvent(type: string, parameters?: string | number): void;
  /** Runs what puts the object elsewhere in the drawing. */
  __keepPlace?(move: () => void): void;
  /** What can get the page's focus; on a canvas, that is all of the drawing. */
  getElem?(): SVGElement | HTMLElement;
  setAriaRole?(role?: string | null): void;
  setAriaProperty?(name: string, value?: string | null): void;
}

export interface Hyperlink {
  destination?: string | null;
  targetFrame?: string | null;
}

export interface ContainerPeer extends DisplayablePeer {
  addChild(child: DisplayablePeer): void;
  addChildAt(child: DisplayablePeer, index: number): void;
  removeChild(child: DisplayablePeer): void;
  swap(first: DisplayablePeer, second: DisplayablePeer): void;
  setHyperlink?(link?: Hyperlink | null): void;
}

export interface ShapePeer extends ContainerPeer {
  getFill(): HyvFill | null | undefined;
  setFill(fill?: HyvFill | null): void;
  getStroke(): HyvStroke | null | undefined;
  setStroke(stroke?: HyvStroke | null): void;
  isHollow(): boolean;
  /** Switches between the shape's paint and its outline alone. */
  setHollow?(color?: string | null, strokeWidth?: number): void;
}

export interface PlacedPeer extends ShapePeer {
  getX(): number;
  setX(x: number): void;
  getY(): number;
  setY(y: number): void;
}

/** Pictures may have no length of their own. */
export interface BoxPeer<Length = number> extends PlacedPeer {
  getWidth(): Length;
  setWidth(width: Length): void;
  getHeight(): Length;
  setHeight(height: Length): void;
}

export interface CentredPeer extends ShapePeer {
  getCx(): number;
  setCx(cx: number): void;
  getCy(): number;
  setCy(cy: number): void;
}

/** Of an ellipse, or of a rectangle's corners. */
interface Rounded {
  getRx(): number;
  setRx(rx: number): void;
  getRy(): number;
  setRy(ry: number): void;
}

export type ArcClosure = 'OPEN' | 'CHORD' | 'PIE';

export interface ArcPeer extends CentredPeer, Rounded {
  getAngleStart(): number;
  setAngleStart(degrees: number): void;
  getAngleExtent(): number;
  setAngleExtent(degrees: number): void;
  getClosure(): ArcClosure;
  setClosure(closure: ArcClosure): void;
  setArc(start: number, extent: number): void;
}

export interface CirclePeer extends CentredPeer {
  /** An oval may have none. */
  getRadius(): number | undefined;
  setRadius(radius: number): void;
}

export interface OvalPeer extends CirclePeer, Rounded {}

export type Length = number | null | undefined;

export interface ImagePeer extends BoxPeer<Length> {
  getSrc(): string | null | undefined;
  setSrc(source?: string | null): void;
  getPos(): HyvPoint;
  /** The image's box when its source has been loaded before; else starts loading. */
  loadImage(): HyvRectangle | null | undefined;
}

export interface LinePeer extends ShapePeer {
  getX1(): number;
  setX1(x: number): void;
  getY1(): number;
  setY1(y: number): void;
  getX2(): number;
  setX2(x: number): void;
  getY2(): number;
  setY2(y: number): void;
}

/** Command letters and their numbers, in the order of the outline. */
export type PathCommands = (string | number)[];

export interface PathPeer extends ShapePeer {
  getCmds(): string | null | undefined;
  setCmds(commands?: string | null): void;
  /** The canvas traces the list itself. */
  getCommands?(): PathCommands | null;
  setCommands?(commands?: PathCommands | null): void;
}

/** Polygons and polylines: x and y of each corner in turn. */
export interface PointsPeer extends ShapePeer {
  getPoints(): number[];
  setPoints(points: number[]): void;
}

export interface RectPeer extends BoxPeer, Rounded {}

export interface TextPeer extends PlacedPeer {
  getTextString(): string;
  setTextString(text?: string | null): void;
  /** In edit mode, what the user has typed. */
  getText(): string;
  setText(text?: string | null): void;
  setAngle(angle: number): void;
  setRotatePoint(x: number, y: number): void;
  setFontSize(size: number | string): void;
  alignStart(): void;
  alignMiddle(): void;
  alignEnd(): void;
  alignTop(): void;
  alignCenter(): void;
  alignBottom(): void;
  alignBaseline(): void;
  getEditMode(): boolean;
  setEditMode(editing: boolean): void;
  setEditWidth(width: number): void;
  setEditTooltip(tooltip: string): void;
  selectEditText?(): void;
  focusEditText?(): void;
}

export interface TextAreaPeer extends TextPeer {
  getLeading(): number;
  setLeading(leading: number): void;
  setText(text?: string | null): void;
  /** Draws the lines below each other; the boxes are those that were measured for them. */
  setText(lines: string[] | null, boxes: HyvRectangle[] | null): void;
}

export interface MarkerPeer extends ShapePeer {
  getType(): number;
  /** Draws the outline, on the first call only; the template belongs to a custom or human figure. */
  setBounds(x: number, y: number, width: number, height: number, template?: HyvContainer | null): void;
  UpdateMarkerImage(): void;
  getDefaultScale(): number;
  getUnderlay(): MarkerPeer | null;
  setUnderlay(type: number, color: string, alpha: number): void;
}

export interface TimerPeer {
  startTimer?(interval: number, callback: () => void, owner?: unknown): void;
  stopTimer?(): void;
}

export interface LoadedImage {
  width: number;
  height: number;
}

export interface ImageLoader {
  /** Calls back at once with an image that has been loaded before, and answers it. */
  loadImage(source: string, callback: (image: LoadedImage) => void): LoadedImage | null;
}

export interface DocumentUtils {
  getStageRelativePosition?(stage: HyvDisplayable, pageX: number, pageY: number): HyvPoint;
  getStageAbsolutePosition?(stage: HyvDisplayable): HyvPoint;
  /** Whether a changed look is to be painted after the event that caused it. */
  isStrokeTimeoutRequired(): boolean;
  isFilterSupported(): boolean;
  fixWebkitFilters?(element: Element): void;
  fixWebkitFiltersForDisplayable?(object?: HyvDisplayable | null): void;
  cancelDomEvent?(event: Event): void;
  elementFromTouch?(touch: { clientX: number; clientY: number }): HyvDisplayable | null;
}
