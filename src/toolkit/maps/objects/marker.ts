/*
 * Shows a data row as a marker, passing selection and hover effects on to it and reporting the
 * screen parts that it and its label take, so that names can keep off them. Small markers get a
 * larger invisible target on touch devices. Positions are worked out from the marker's own box,
 * before its zoom translation, which is added only when the extents are asked for.
 */
import { HyvAgent, HyvMarker, HyvRect, HyvSolidFill } from '../../../toolkit';
import { HyvMapDataObject, type MapDisplayable } from './data-object';
import { type Extent, getLetters } from './name';

/** What a finger can hit. */
const MIN_TOUCH_SIZE = 16;
/**
 * Too faint to see, yet the target still has a fill.
 */
const invisibleFill = new HyvSolidFill('#FFFFFF', 0.001);

/** A marker at a place of the map. */
export class HyvMapDataMarker extends HyvMapDataObject {
  // A tag brings its own colour, shape and scale.
  static readonly DEFAULT_MARKER_COLOR = '#61719F';
  static readonly DEFAULT_MARKER_STROKE_COLOR = '#FFFFFF';
  static readonly DEFAULT_MARKER_STROKE_WIDTH = 0.5;
  static readonly DEFAULT_MARKER_ALPHA = 0.7;
  static readonly DEFAULT_MARKER_SIZE = 8;
  static readonly DEFAULT_MARKER_SHAPE = 'c';
  static readonly DEFAULT_MARKER_SCALE = 1;

  /**
   * Null until positionText has placed a label. Like the marker's box, it leaves out the
   * translation.
   */
  private __labelBox: Extent | null = null;

  override setDisplayable(shape?: MapDisplayable | null): void {
    super.setDisplayable(shape);
    if (
      shape instanceof HyvMarker &&
      shape.getSize() < MIN_TOUCH_SIZE &&
      HyvAgent.getAgent().isTouchDevice()
    ) {
      const { x, y, w, h } = getBox(shape);
      // Centres the target on the marker: one 8 wide at x 96 gets a target from 92 to 112 less 4,
      // that is 92 to 108, around the same middle of 100.
      const left = x + (w - MIN_TOUCH_SIZE) / 2;
      const top = y + (h - MIN_TOUCH_SIZE) / 2;
      const target = new HyvRect(shape.getContext(), left, top, MIN_TOUCH_SIZE, MIN_TOUCH_SIZE);
      target.setFill(invisibleFill);
      shape.addChild(target);
    }
  }

  private __getMarker(): HyvMarker | null {
    return this.Shape instanceof HyvMarker ? this.Shape : null;
  }

  override setSelected(selected: boolean): void {
    this.__getMarker()?.setSelected(selected);
  }

  override showHoverEffect(): void {
    this.__getMarker()?.showHoverEffect();
  }

  override hideHoverEffect(): void {
    this.__getMarker()?.hideHoverEffect();
  }

  override __getExtents(): Extent[] {
    const marker = this.__getMarker();
    if (!marker) {
      return [];
    }
    const [dx, dy] = [marker.getTranslateX(), marker.getTranslateY()];
    // The label moves with the marker that holds it, so both boxes get the same shift. Of the
    // label only the height of its letters counts.
    const boxes = [getBox(marker), this.__labelBox ? getLetters(this.__labelBox) : []].flat();
    return boxes.map(({ x, y, w, h }) => ({ x: x + dx, y: y + dy, w, h }));
  }

  /** Places the label, which the marker holds. */
  positionText(): void {
    const marker = this.__getMarker();
    const label = this.Label;
    const size = label?.getDimensions();
    if (!marker || !label || !size) {
      return;
    }
    const { x, y, w, h } = getBox(marker);
    // By default the label's middle lies where the marker is widest. On an upward triangle 12 high
    // at y 0 that is 8, so a label 6 high starts at 5.
    let top = y + h * getWidestPart(marker.getType()) - size.h / 2;
    if (this.LabelPos === 'top') {
      top = y - size.h;
    } else if (this.LabelPos === 'bottom') {
      top = y + h;
    }
    this.__labelBox = { x: x + (w - size.w) / 2, y: top, w: size.w, h: size.h };
    // Makes y mean the label's upper edge, which is what was worked out above.
    label.alignTop();
    label.setX(this.__labelBox.x);
    label.setY(top);
  }
}

/**
 * As a share of the height from the top, so an upward triangle has it further down than a downward
 * one.
 */
function getWidestPart(type: number): number {
  return type === HyvMarker.TRIANGLE_UP ? 2 / 3 : type === HyvMarker.TRIANGLE_DOWN ? 1 / 3 : 1 / 2;
}

/** Without measuring: the target for fingers and the label don't belong to it. */
function getBox(marker: HyvMarker) {
  return { x: marker.getX(), y: marker.getY(), w: marker.getScaledWidth(), h: marker.getScaledHeight() };
}
