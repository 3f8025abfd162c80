import type { HyvContext } from '../../context/context';
import type { ContextMenuPeer } from '../../context/impl-factory';
import { HyvObj } from '../../object-model';
import type { HyvXmlNode } from '../../xml/xml-node';
import { type HyvContextMenuEvent, HyvContextMenuSelectEvent } from '../events/host';
import type { MouseInput } from '../input';

type Flag = string | boolean | null;

export class HyvContextMenuItem extends HyvObj {
  /** The flags may be the texts of a menu document. */
  constructor(
    private readonly __event: HyvContextMenuSelectEvent,
    private readonly __text: string,
    private readonly __disabled?: Flag,
    private readonly __separatorBefore?: Flag,
  ) {
    super();
  }

  /** What the host hears when the entry is chosen. */
  getEvent(): HyvContextMenuSelectEvent {
    return this.__event;
  }

  getText(): string {
    return this.__text;
  }

  isDisabled(): boolean {
    return String(this.__disabled) === 'true';
  }

  hasSeparatorBefore(): boolean {
    return String(this.__separatorBefore) === 'true';
  }
}

/**
 * Reads a component's menus from the documents that it was given. Each holds the menus of one type, as positions in the
 * list of entries that is its last element.
 */
export class HyvContextMenuHandler extends HyvObj {
  static readonly TYPE_BODY_CONTEXT_MENU = 'bodyContextMenu';
  static readonly TYPE_CONTEXT_MENU = 'contextMenu';
  static readonly TYPE_MULTI_SELECT_CONTEXT_MENU = 'multiSelectContextMenu';

  private readonly __documents: HyvXmlNode[] = [];
  private readonly __peer: ContextMenuPeer;

  constructor(private readonly __context: HyvContext) {
    super();
    this.__peer = __context.getImplFactory().newContextMenuHandler();
    this.__peer.setObj(this);
  }

  getContext(): HyvContext {
    return this.__context;
  }

  add(document: HyvXmlNode): void {
    this.__documents.push(document);
  }

  prepareMenuItems(event: MouseInput, type: string, menuId?: string | number | null): void {
    this.__peer.prepareMenuItems(event, type, menuId);
  }

  /** The event that makes the host open its own menu. */
  show(event: MouseInput, type: string, menuId?: string | number | null): HyvContextMenuEvent | null {
    return this.__peer.getMenuEvent(this.__documents, event, type, menuId);
  }

  /** Only items have different menus. */
  getMenuItems(type: string, menuNumber?: string | number | null): HyvContextMenuItem[] | null {
    const number = type === HyvContextMenuHandler.TYPE_CONTEXT_MENU ? Number(menuNumber ?? 0) : 0;
    for (const document of this.__documents) {
      const nodes = document.getChildNodes();
      const positions = nodes[number]?.getAttribute('i');
      if (document.getAttribute('t') === type && positions) {
        const entries = nodes[nodes.length - 1].getChildNodes();
        return positions.split(',').flatMap((position) => readEntry(type, entries[Number(position)]) ?? []);
      }
    }
    return null;
  }
}

function readEntry(type: string, node?: HyvXmlNode): HyvContextMenuItem | null {
  if (!node) {
    return null;
  }
  const [id, destination, frame] = ['id', 'd', 'tf'].map((name) => node.getAttribute(name));
  const event = new HyvContextMenuSelectEvent(type, id, destination, frame);
  const text = node.getAttribute('t') ?? '';
  return new HyvContextMenuItem(event, text, node.getAttribute('di'), node.getAttribute('sb'));
}
