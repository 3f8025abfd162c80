import { HyvContextMenuEvent, HyvObj } from '../../../toolkit';
import type { ContextMenuPeer } from '../../context/impl-factory';
import type { HyvXmlNode } from '../../xml/xml-node';

/** In a web view the host shows the menus, so that it only has to hear of them. */
export class HyvHtmlContextMenuHandler extends HyvObj implements ContextMenuPeer {
  setObj(): void {}

  prepareMenuItems(): void {}

  getMenuEvent(
    menus: HyvXmlNode[],
    event: { getNativeEvent(): Event | null },
    type?: string,
  ): HyvContextMenuEvent | null {
    const menu = menus.find((node) => node.getAttribute('t') === type);
    return menu ? new HyvContextMenuEvent(event.getNativeEvent(), menu.getAttribute('id')) : null;
  }
}
