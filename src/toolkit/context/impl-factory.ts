import type { HyvContextMenuEvent } from '../interaction/events/host';
import type { HyvContextMenuHandler } from '../interaction/popups/context-menu';
import { addOperation, HyvObj } from '../object-model';
import type { DrawnPopup } from '../svg/rich-tooltip';
import type { HyvHtmlTooltipManager } from '../tooltips/html-tooltip-manager';
import type { HyvXmlNode } from '../xml/xml-node';
import type { HyvContext } from './context';
import type { HyvHostExt } from './host-ext';
import type {
  ArcArguments,
  ArcPeer,
  CircleArguments,
  CirclePeer,
  ContainerPeer,
  DocumentUtils,
  ImageArguments,
  ImageLoader,
  ImagePeer,
  LineArguments,
  LinePeer,
  MarkerPeer,
  OvalArguments,
  OvalPeer,
  PathArguments,
  PathPeer,
  PointsArguments,
  PointsPeer,
  RectArguments,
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
  private __context?: HyvContext;

  constructor(context?: HyvContext) {
    super();
    this.__context = context;
  }

  GetContext(): HyvContext {
    return this.__context as HyvContext;
  }

  /** Called by the context, which is made after its factory. */
  setContext(context: HyvContext): void {
    this.__context = context;
  }

  abstract newStage(root: Element, id?: Id): ContainerPeer;
  abstract newContainer(id?: Id): ContainerPeer;
  abstract newArc(...shape: ArcArguments): ArcPeer;
  abstract newCircle(...shape: CircleArguments): CirclePeer;
  abstract newOval(...shape: OvalArguments): OvalPeer;
  abstract newImage(...shape: ImageArguments): ImagePeer;
  abstract newLine(...shape: LineArguments): LinePeer;
  abstract newPath(...shape: PathArguments): PathPeer;
  abstract newPolygon(...shape: PointsArguments): PointsPeer;
  abstract newPolyline(...shape: PointsArguments): PointsPeer;
  abstract newRect(...shape: RectArguments): RectPeer;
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
  addOperation(HyvImplFactory, name, () => null);
}
