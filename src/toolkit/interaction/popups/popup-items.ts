import { HyvTimer } from '../../animation/timer';
import type { HyvContext } from '../../context/context';
import type { HyvDisplayable } from '../../display/displayable';
import { HyvObj } from '../../object-model';
import type { HyvContextMenuItem } from './context-menu';

export interface ChosenItem {
  /** What the popup was opened for. */
  targetObj: HyvDisplayable | null;
  menuItem?: HyvContextMenuItem;
}

type ItemListener = (chosen: ChosenItem) => void;

/** An entry of the drawn popup. */
export class HyvCustomTooltipItem extends HyvObj {
  constructor(
    private readonly __context: HyvContext,
    private readonly __id: string,
    private readonly __text: string,
    private readonly __listener?: ItemListener | null,
    private readonly __receiver?: unknown,
    private readonly __menuItem?: HyvContextMenuItem,
  ) {
    super();
  }

  getId(): string {
    return this.__id;
  }

  getText(): string {
    return this.__text;
  }

  __getMenuItem(): HyvContextMenuItem | undefined {
    return this.__menuItem;
  }

  /** The listener runs once the popup has closed and the touch is over. */
  FireActionTooltipItem(targetObj: HyvDisplayable | null): void {
    if (this.__receiver) {
      const chosen = { targetObj, menuItem: this.__getMenuItem() };
      new HyvTimer(this.__context, 1, () => this.__listener?.call(this.__receiver, chosen), null, 1).start();
    }
  }
}

/** An entry that comes from a component's menu. */
export class HyvContextMenuTooltipItem extends HyvCustomTooltipItem {
  constructor(
    context: HyvContext,
    id: string,
    listener: ItemListener | null,
    receiver: unknown,
    menuItem: HyvContextMenuItem,
  ) {
    super(context, id, menuItem.getText(), listener, receiver, menuItem);
  }
}
