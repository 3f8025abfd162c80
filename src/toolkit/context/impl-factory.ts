import type { HyvContextMenuEvent } from '../interaction/events/host';
import type { HyvContextMenuHandler } from '../interaction/popups/context-menu';
import { HyvObj } from '../object-model';
import type { DrawnPopup } from '../svg/rich-tooltip';
import type { HyvHtmlTooltipManager } from '../tooltips/html-tooltip-manager';
import type { HyvXmlNode } from '../xml/xml-node';
import type { HyvContext } from './context';
import type { HyvHostExt } from './host-ext';
import type {
  ArcClosure,
  ArcPeer,
  CirclePeer,
  ContainerPeer,
  DocumentUtils,
  ImageLoader,
  ImagePeer,
  LinePeer,
  MarkerPeer,
  OvalPeer,
  PathCommands,
  PathPeer,
  PointsPeer,
  RectPeer,
  TextAreaPeer,
  TextPeer,
  TimerPeer,
} from './peers';

type NativeEvent = { getNativeEvent(): Event | null };
type MenuId = string | number | null;

export interface ContextMenuPeer {
  setObj(owner: HyvContextMenuHandler): void;
  prepareMenuItems(event: NativeEvent, menuType: string, menuId?: MenuId): void;
  /** The event that makes the host open a menu. */
  getMenuEvent(
    menus: HyvXmlNode[],
    event: NativeEvent,
    menuType: string,
    menuId?: MenuId,
  ): HyvContextMenuEvent | null;
}

export interface ParserPeer {
  parse(text?: string | null): HyvXmlNode | null;
}

/** A tooltip manager whose tip holds a drawing instead of text. */
export interface RichTooltipManager extends HyvHtmlTooltipManager {
  /** What the tip's drawing is made with. */
  GetStoredContext(): HyvContext | null;
  showRichElement(pageX: number, pageY: number, popup: DrawnPopup, useOffsets?: boolean): void;
  showRichElementAtPosition(
    pageX: number,
    pageY: number,
    popup: DrawnPopup,
    useOffsets?: boolean,
    noPointerEvents?: boolean,
    styleClass?: string | null,
  ): void;
}

type Id = string | null;

/** Makes what a back-end draws for each kind of display object, and the services that come with it. */
export abstract class HyvImplFactory extends HyvObj {
  private context?: HyvContext;

  constructor(context?: HyvContext) {
    super();
    this.context = context;
  }

  GetContext(): HyvContext {
    return this.context as HyvContext;
  }

  /** Called by the context, which is made after its factory. */
  setContext(context: HyvContext): void {
    this.context = context;
  }

  abstract newStage(root: Element, id?: Id): ContainerPeer;
  abstract newContainer(id?: Id): ContainerPeer;
  abstract newArc(
    cx?: number,
    cy?: number,
    rx?: number,
    ry?: number,
    start?: number,
    extent?: number,
    closure?: ArcClosure,
    id?: Id,
  ): ArcPeer;
  abstract newCircle(cx?: number, cy?: number, radius?: number, id?: Id): CirclePeer;
  abstract newOval(cx?: number, cy?: number, rx?: number, ry?: number, id?: Id): OvalPeer;
  abstract newImage(
    source?: string | null,
    x?: number,
    y?: number,
    width?: number | null,
    height?: number | null,
    id?: Id,
  ): ImagePeer;
  abstract newLine(x1?: number, y1?: number, x2?: number, y2?: number, id?: Id): LinePeer;
  abstract newPath(commands?: string | PathCommands | null, id?: Id): PathPeer;
  abstract newPolygon(points?: number[] | null, id?: Id): PointsPeer;
  abstract newPolyline(points?: number[] | null, id?: Id): PointsPeer;
  abstract newRect(x?: number, y?: number, width?: number, height?: number, id?: Id): RectPeer;
  abstract newText(text?: string | null, x?: number, y?: number, id?: Id): TextPeer;
  abstract newTextArea(x?: number, y?: number, id?: Id): TextAreaPeer;
  abstract newTextFormatted(x?: number, y?: number, id?: Id): TextPeer;
  abstract newMarker(type: number, id?: Id, customKind?: 'path' | 'g'): MarkerPeer;
  abstract newTimer(): TimerPeer;
  abstract newParser(): ParserPeer;
  abstract newContextMenuHandler(): ContextMenuPeer;
  abstract newTooltipManager(id: string): HyvHtmlTooltipManager;
  abstract newRichTooltipManager(id: string): RichTooltipManager;
  abstract newHostExt(): HyvHostExt;
  abstract getImageLoader(): ImageLoader;

  getDocumentUtils(): DocumentUtils | null {
    return null;
  }
}

/** An application's own back-end may leave out what it doesn't draw. */
const creations = `newStage newContainer newArc newCircle newOval newImage newLine newPath newPolygon newPolyline newRect newText newTextArea newTextFormatted newMarker newTimer newParser newContextMenuHandler newTooltipManager newRichTooltipManager newHostExt getImageLoader`;
for (const name of creations.split(' ')) {
  Object.assign(HyvImplFactory.prototype, { [name]: () => null });
}
