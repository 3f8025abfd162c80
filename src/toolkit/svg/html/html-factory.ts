/*
 * Supplies what a drawing needs from the page besides its shapes. Parser, timer and menu handler
 * are simply made anew, while a tooltip manager also registers a clean-up with the context, which
 * outlives the call.
 */
import { HyvDomXmlParser, HyvHtmlTooltipManager, HyvImplFactory } from '../../../toolkit';
import type { ContextMenuPeer, ParserPeer } from '../../context/impl-factory';
import type { TimerPeer } from '../../context/peers';
import { HyvHtmlRichTooltipManager } from '../rich-tooltip';
import { HyvHtmlContextMenuHandler } from './context-menu-peer';
import { HyvHtmlTimer } from './html-timer';

/** Makes the services that all back-ends share, since each draws in a web page. */
export abstract class HyvHtmlImplFactory extends HyvImplFactory {
  newParser(): ParserPeer {
    return new HyvDomXmlParser();
  }

  newTimer(): TimerPeer {
    return new HyvHtmlTimer();
  }

  newContextMenuHandler(): ContextMenuPeer {
    return new HyvHtmlContextMenuHandler();
  }

  newTooltipManager(id: string): HyvHtmlTooltipManager {
    const manager = new HyvHtmlTooltipManager(id);
    this.GetContext().__onRelease(() => manager.__remove());
    return manager;
  }

  newRichTooltipManager(id: string): HyvHtmlRichTooltipManager {
    // Looks the element up only when the context is released, and does nothing if there is none by
    // then.
    this.GetContext().__onRelease(() => document.getElementById(id)?.remove());
    return new HyvHtmlRichTooltipManager(id);
  }
}
