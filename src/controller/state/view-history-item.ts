import { uuid } from '../util/id-util';

/** A view that was shown. The page runtime keeps the view's state on it, too. */
export class ViewHistoryItem {
  readonly itemId = uuid();
  private backNavigationValid = true;

  constructor(
    readonly viewId: string,
    readonly zuxPage: string,
    /** How the view came in; played backwards when the user goes back from it. */
    readonly transitionType: string,
  ) {}

  isBackNavigationValid(): boolean {
    return this.backNavigationValid;
  }

  setBackNavigationValid(isValid: boolean): void {
    this.backNavigationValid = isValid;
  }
}
