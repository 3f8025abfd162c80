import { HyvObj } from '../../object-model';
import type { HyvXmlNode } from '../../xml/xml-node';

/** An item's wish that the host opens one of its popups. */
export class HyvShowPopupBehavior extends HyvObj {
  static readonly TRIGGER_TYPE_ACTION = 'action';
  static readonly TRIGGER_TYPE_CLICK = 'click';
  static readonly TRIGGER_TYPE_CONTEXT_MENU = 'contextMenu';
  static readonly TRIGGER_TYPE_MOUSE_HOVER = 'mouseHover';
  static readonly ALIGN_AFTER_START = 'afterStart';
  static readonly ALIGN_AFTER_END = 'afterEnd';
  static readonly ALIGN_BEFORE_START = 'beforeStart';
  static readonly ALIGN_BEFORE_END = 'beforeEnd';
  static readonly ALIGN_END_AFTER = 'endAfter';
  static readonly ALIGN_END_BEFORE = 'endBefore';
  static readonly ALIGN_START_AFTER = 'startAfter';
  static readonly ALIGN_START_BEFORE = 'startBefore';
  static readonly ALIGN_OVERLAP = 'overlap';

  constructor(
    private readonly __popupId?: string | null,
    private readonly __triggerType?: string | null,
    private readonly __alignId?: string | null,
    private readonly __align?: string | null,
  ) {
    super();
  }

  static newInstance(node: HyvXmlNode): HyvShowPopupBehavior {
    return new HyvShowPopupBehavior(
      node.getAttribute('popupId'),
      node.getAttribute('triggerType'),
      node.getAttribute('alignId'),
      node.getAttribute('align'),
    );
  }

  getPopupId(): string | null | undefined {
    return this.__popupId;
  }

  getTriggerType(): string | null | undefined {
    return this.__triggerType;
  }

  getAlignId(): string | null | undefined {
    return this.__alignId;
  }

  getAlign(): string | null | undefined {
    return this.__align;
  }
}

/** Something that the host does for an item, such as drilling. */
export class HyvClientBehavior extends HyvObj {
  static readonly TRIGGER_TYPE_ACTION = 'action';
  static readonly TRIGGER_TYPE_CLICK = 'click';
  static readonly TYPE_ROW_DISCLOSURE = 'HyvRowDisclosureBehavior';
  static readonly TYPE_DRILL = 'HyvDrillBehavior';
  static readonly TYPE_ISOLATE = 'HyvIsolateBehavior';
  static readonly TYPE_RESTORE = 'HyvRestoreBehavior';

  private readonly __properties: Record<string, unknown> = {};

  constructor(
    private readonly __type: string,
    private readonly __triggerType?: string | null,
  ) {
    super();
  }

  getType(): string {
    return this.__type;
  }

  getTriggerType(): string | null | undefined {
    return this.__triggerType;
  }

  setProperty(name: string, value: unknown): void {
    this.__properties[name] = value;
  }

  getProperty(name: string): unknown {
    return this.__properties[name];
  }

  getProperties(): Record<string, unknown> {
    return this.__properties;
  }
}

/** A tap and a click mean the same to both kinds. */
export function isTriggeredByClick(behavior: { getTriggerType(): string | null | undefined }): boolean {
  const type = behavior.getTriggerType();
  return (
    type === HyvShowPopupBehavior.TRIGGER_TYPE_ACTION || type === HyvShowPopupBehavior.TRIGGER_TYPE_CLICK
  );
}
