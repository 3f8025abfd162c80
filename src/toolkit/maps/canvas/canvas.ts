/*
 * Shows content through a clipped view and moves it by changing one matrix, that of the content
 * pane, from which zoom and pan are read back. Gestures and scripts meet in panBy and zoomBy: both
 * apply the limits, fire an event before the move and another after it, and either set the matrix
 * or hand it to an animator. Moves given to the same animator start from where the earlier ones
 * will end. Fitting works out a zoom and a pan and then runs through the same two methods.
 */
import {
  HyvAnimator,
  HyvClipPath,
  HyvContainer,
  type HyvContext,
  HyvDimension,
  HyvMatrix,
  HyvPanEvent,
  HyvPlayable,
  HyvPoint,
  HyvRect,
  HyvRectangle,
  HyvSolidFill,
  HyvZoomEvent,
  numberOr,
  readRectangle,
  uniqueNumber,
} from '../../../toolkit';
import type { HyvXmlNode } from '../../xml/xml-node';
import { HyvPanZoomCanvasEventManager } from './gestures';
import { LimitedView } from './limits';
import { HyvMaximizeSizeEvent, HyvRestoreSizeEvent } from './size-events';
import { getCentredPan, getFittingZoom } from './zoom-to-fit';

/** A view through which content is seen that can be moved and zoomed. */
export class HyvPanZoomCanvas extends LimitedView {
  static readonly CONTROL_PANEL_BEHAVIOR_INIT_COLLAPSED = 0;
  static readonly CONTROL_PANEL_BEHAVIOR_INIT_EXPANDED = 1;
  static readonly CONTROL_PANEL_BEHAVIOR_HIDDEN = 2;

  /**
   * Makes the clip ids of this canvas differ from those of others on the page.
   */
  private readonly __number = uniqueNumber();
  private readonly __background: HyvRect;
  private __content: HyvContainer;
  private readonly __eventManager: HyvPanZoomCanvasEventManager;
  private __clipSuffix = 1;

  /** Applications name what a control panel would need, but none is drawn here. */
  constructor(
    context: HyvContext,
    _buttonImages: HyvXmlNode | null,
    private __width: number,
    private __height: number,
    id?: string | null,
    _controlPanelState?: number | null,
    _displayedControls?: number | null,
    _view?: HyvContainer | null,
  ) {
    super(context, id);
    this.__background = new HyvRect(context, 0, 0, __width, __height);
    this.__background.setFill(new HyvSolidFill('white', 0));
    this.__content = new HyvContainer(context);
    // Zoom and pan are read from this matrix, so the pane has one from the start.
    this.__content.setMatrix(new HyvMatrix(context));
    // Added first, so it lies beneath the content.
    this.addChild(this.__background);
    this.addChild(this.__content);
    this.__eventManager = new HyvPanZoomCanvasEventManager(
      context,
      (event) => this.FireListener(event),
      this,
    );
    this.__eventManager.addListeners(this);
    // Runs inside the constructor, so an override of SetClipRect or GetNextClipId is called before
    // the subclass's own fields are set.
    this.SetClipRect(__width, __height);
  }

  override destroy(): void {
    super.destroy();
    this.__eventManager.destroy();
  }

  getContentPane(): HyvContainer {
    return this.__content;
  }

  setContentPane(container: HyvContainer): void {
    // The new pane takes the old one's place in the order, above the background. Its own matrix
    // then decides zoom and pan; nothing is carried over from the old pane.
    const place = this.getChildIndex(this.__content);
    this.removeChild(this.__content);
    this.addChildAt(container, place);
    this.__content = container;
  }

  getBackgroundPane(): HyvRect {
    return this.__background;
  }

  getSize(): HyvDimension {
    return new HyvDimension(this.__width, this.__height);
  }

  /**
   * Leaves zoom and pan as they are; zoomToFit has to be called to fit the content to the new
   * size.
   */
  setSize(width: number, height: number): void {
    this.__width = width;
    this.__height = height;
    this.__background.setWidth(width);
    this.__background.setHeight(height);
    this.SetClipRect(width, height);
  }

  /** Stands in the parent's space. */
  protected SetClipRect(width: number, height: number): void {
    const clip = new HyvClipPath(this.GetNextClipId());
    // The canvas's translation is read at the time of the call.
    clip.addRect(this.getTranslateX(), this.getTranslateY(), width, height);
    this.setClipPath(clip);
  }

  /** Never the id of the clip that is replaced, nor that of another canvas. */
  protected GetNextClipId(): string {
    // Swaps between 0 and 1: canvas 7 uses pzcClip70, then pzcClip71, then pzcClip70 again.
    this.__clipSuffix = 1 - this.__clipSuffix;
    return `pzcClip${this.__number}${this.__clipSuffix}`;
  }

  getZoom(): number {
    // Reads one matrix entry as the zoom, which holds while the content is scaled alike in both
    // directions and not turned.
    return this.__content.getMatrix().getA();
  }

  getPanX(): number {
    return this.__content.getMatrix().getTx();
  }

  getPanY(): number {
    return this.__content.getMatrix().getTy();
  }

  /** Where the content is, or where an animation that isn't over takes it. */
  private __getTarget(animator?: HyvAnimator | null): HyvMatrix {
    // The animator is asked with the same object and getter that __moveContent registers; with
    // another getter the pending move wouldn't be matched.
    return animator?.getDestVal(this.__content, this.__content.getMatrix) ?? this.__content.getMatrix();
  }

  _GetZoom(animator?: HyvAnimator | null): number {
    return this.__getTarget(animator).getA();
  }

  _GetPanX(animator?: HyvAnimator | null): number {
    return this.__getTarget(animator).getTx();
  }

  _GetPanY(animator?: HyvAnimator | null): number {
    return this.__getTarget(animator).getTy();
  }

  /**
   * Without an animator the matrix is set and done runs before this returns; with one, done waits
   * for the animation's end.
   */
  private __moveContent(matrix: HyvMatrix, animator: HyvAnimator | null | undefined, done: () => void): void {
    if (animator) {
      const content = this.getContentPane();
      animator.addProp(HyvAnimator.TYPE_MATRIX, content, content.getMatrix, content.setMatrix, matrix);
      HyvPlayable.appendOnEnd(animator, done);
    } else {
      this.__content.setMatrix(matrix);
      done();
    }
  }

  panBy(dx: number, dy: number, animator?: HyvAnimator | null): void {
    if (!this.__panning) {
      return;
    }
    // A copy, because the matrix may be the one the content is using: changing that would move it
    // before the listeners hear of it.
    const target = this.__getTarget(animator).clone();
    const [oldX, oldY] = [target.getTx(), target.getTy()];
    const newX = this.ConstrainPanX(oldX + numberOr(dx, 0));
    const newY = this.ConstrainPanY(oldY + numberOr(dy, 0));
    const fire = (type: string) => this.FirePanEvent(new HyvPanEvent(type, newX, newY, oldX, oldY, animator));
    fire(HyvPanEvent.SUBTYPE_PANNING);
    // Moves by what the limits leave: from 200 by 10 with a maximum of 205, this is 5. The events
    // carry the limited values too.
    target.translate(newX - oldX, newY - oldY);
    this.__moveContent(target, animator, () => fire(HyvPanEvent.SUBTYPE_PANNED));
  }

  panTo(x: number, y: number, animator?: HyvAnimator | null): void {
    // Both distances are measured from the animator's target, so a pan after a queued zoom still
    // ends at x, y.
    this.panBy(x - this._GetPanX(animator), y - this._GetPanY(animator), animator);
  }

  /** What lies at the centre, or in the middle of the view, stays there. */
  zoomBy(factor: number, cx?: number | null, cy?: number | null, animator?: HyvAnimator | null): void {
    if (!this.__zooming) {
      return;
    }
    const center = new HyvPoint(cx ?? this.__width / 2, cy ?? this.__height / 2);
    const target = this.__getTarget(animator).clone();
    const oldZoom = target.getA();
    const newZoom = this.ConstrainZoom(oldZoom * factor);
    const { RoundFloatForCompare: round } = HyvPanZoomCanvas;
    // A zoom held at its limit, or changed by less than rounding shows, ends here without events
    // or movement.
    if (round(oldZoom) === round(newZoom)) {
      return;
    }
    const fire = (type: string, zoom: number) =>
      this.FireZoomEvent(new HyvZoomEvent(type, zoom, oldZoom, animator, null, center));
    fire(HyvZoomEvent.SUBTYPE_ZOOMING, newZoom);
    // Brings the centre to 0, scales, and puts it back. Doubling about 200 with a pan of 100 gives
    // (100 - 200) * 2 + 200 = 0.
    target.translate(-center.x, -center.y);
    target.scale(newZoom / oldZoom, newZoom / oldZoom);
    target.translate(center.x, center.y);
    // The last event reads the zoom when the move is over, not the one that was asked for.
    this.__moveContent(target, animator, () => fire(HyvZoomEvent.SUBTYPE_ZOOMED, this.getZoom()));
  }

  zoomTo(zoom: number, cx?: number | null, cy?: number | null, animator?: HyvAnimator | null): void {
    // Divides by the target zoom rather than the present one, so zooms queued on one animator
    // don't multiply.
    this.zoomBy(zoom / this._GetZoom(animator), cx, cy, animator);
  }

  static RoundFloatForCompare(value: number): number {
    // Compares to five decimals: 0.45 and 0.450001 both become 45000.
    return Math.round(value * 100000);
  }

  private __getView() {
    return { width: this.__width, height: this.__height, padding: this.__padding };
  }

  private __getContentBounds(): HyvRectangle {
    // Content without dimensions counts as an empty rectangle.
    return this.__content.getDimensions() ?? new HyvRectangle();
  }

  /** Works also where the user may not move or zoom. */
  zoomToFit(animator?: HyvAnimator | null, bounds?: HyvRectangle | null): void {
    if (!this.__zoomToFitEnabled) {
      return;
    }
    const target = bounds ? readRectangle(bounds) : this.__getContentBounds();
    const { __panning: panning, __zooming: zooming } = this;
    // panBy and zoomBy do nothing while these are off, so both are switched on for the fit. They
    // are checked when a move is requested, so the finally block may restore them while an
    // animation is still to run, and does so even if a listener throws.
    this.__panning = true;
    this.__zooming = true;
    const fire = (type: string) =>
      this.FireZoomEvent(new HyvZoomEvent(type, undefined, undefined, animator, target));
    try {
      fire(HyvZoomEvent.SUBTYPE_ZOOM_TO_FIT);
      // Where the bounds give no scale, as with an empty rectangle, the zoom stays and the bounds
      // are merely centred.
      const zoom = this.ConstrainZoom(getFittingZoom(target, this.__getView()) ?? this._GetZoom(animator));
      const { x, y } = getCentredPan(target, zoom, this.__getView());
      // Zooming about 0, 0 scales the pan too, so the pan has to come second. It is worked out for
      // the limited zoom: 800 by 500 in 400 by 300 gives 0.45, then 20 and 37.5.
      this.zoomTo(zoom, 0, 0, animator);
      this.panTo(x, y, animator);
      if (animator) {
        // Appended after the zoom and the pan, so it follows their closing events.
        HyvPlayable.appendOnEnd(animator, () => fire(HyvZoomEvent.SUBTYPE_ZOOM_TO_FIT_END));
      } else {
        fire(HyvZoomEvent.SUBTYPE_ZOOM_TO_FIT_END);
      }
    } finally {
      this.__panning = panning;
      this.__zooming = zooming;
    }
  }

  calcZoomToFitScale(bounds?: HyvRectangle | null): number {
    // Moves nothing, but does fire the zoomToFit event, so listeners can put other bounds in place
    // of these.
    const chosen = this.__askForBounds(bounds ?? this.__getContentBounds());
    return this.ConstrainZoom(getFittingZoom(chosen, this.__getView()) ?? this.getZoom());
  }

  calcZoomToFitBounds(): HyvRectangle {
    const { x, y, w, h } = this.__askForBounds(this.__getContentBounds());
    const padding = this.getZoomToFitPadding();
    // Widens the bounds on all four sides: with a padding of 20, a width of 800 from 0 becomes 840
    // from -20.
    return new HyvRectangle(x - padding, y - padding, w + 2 * padding, h + 2 * padding);
  }

  private __askForBounds(bounds: HyvRectangle): HyvRectangle {
    const event = new HyvZoomEvent(HyvZoomEvent.SUBTYPE_ZOOM_TO_FIT, undefined, undefined, null, bounds);
    this.FireZoomEvent(event);
    // The event is read after the listeners have run, since they may have changed its bounds.
    return event.getZoomToFitBounds() ?? bounds;
  }

  protected FirePanEvent(event: HyvPanEvent): void {
    this.FireListener(event);
  }

  protected FireZoomEvent(event: HyvZoomEvent): void {
    this.FireListener(event);
  }

  /** Asks the host for more room. */
  MaximizeSize(): void {
    this.FireMaximizeEvent();
  }

  RestoreSize(): void {
    this.FireRestoreEvent();
  }

  protected FireMaximizeEvent(): void {
    this.FireListener(new HyvMaximizeSizeEvent());
  }

  protected FireRestoreEvent(): void {
    this.FireListener(new HyvRestoreSizeEvent());
  }

  /** The part of the content that is in sight. */
  getViewport(): HyvRectangle {
    // Takes two opposite corners of the view through the stage into the content's space. At zoom
    // 0.45 and pan 20, 37.5, a view of 400 by 300 shows about 889 by 667 from -44.4, -83.3, so the
    // result can reach beyond the content.
    const [from, to] = [new HyvPoint(0, 0), new HyvPoint(this.__width, this.__height)].map((corner) =>
      this.__content.stageToLocal(this.localToStage(corner)),
    );
    return new HyvRectangle(from.x, from.y, to.x - from.x, to.y - from.y);
  }

  /** Where the pointer stands in this canvas, which may lie beside a legend. */
  GetRelativeMousePosition({ pageX, pageY }: { pageX: number; pageY: number }): HyvPoint {
    // Falls back on the page's coordinates when the context can't give a position.
    const point = this.getContext().getRelativePosition(pageX, pageY) ?? new HyvPoint(pageX, pageY);
    return this.stageToLocal(point);
  }
}
