import { TYPE_PROPERTY } from '../../core';

const PACKAGE = 'vantrel.qivvq.zux.event.';

/** What listeners on the Java side get. The type names the class that the record becomes there. */
export interface ComponentEvent {
  [TYPE_PROPERTY]: string;
}

export class ValueChangeEvent implements ComponentEvent {
  readonly [TYPE_PROPERTY] = `${PACKAGE}ValueChangeEvent`;

  constructor(
    readonly oldValue: unknown,
    readonly newValue: unknown,
  ) {}
}

export class SelectionEvent implements ComponentEvent {
  readonly [TYPE_PROPERTY] = `${PACKAGE}SelectionEvent`;

  constructor(
    readonly oldRowKey: unknown,
    readonly selectedRowKeys: unknown,
  ) {}
}

export class ActionEvent implements ComponentEvent {
  readonly [TYPE_PROPERTY] = `${PACKAGE}ActionEvent`;
}

/** For a touch on a field that stands in a command: the user stays, whatever page or popup the command leads to. */
export class StayingActionEvent extends ActionEvent {}

export class MoveEvent implements ComponentEvent {
  readonly [TYPE_PROPERTY] = `${PACKAGE}MoveEvent`;
  readonly rowKeyMoved: unknown;
  readonly rowKeyInsertedBefore: unknown;

  constructor(rowKeyMoved: unknown, rowKeyInsertedBefore: unknown) {
    this.rowKeyMoved = rowKeyMoved;
    this.rowKeyInsertedBefore = rowKeyInsertedBefore;
  }
}
