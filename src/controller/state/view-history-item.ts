import { uuid } from '../util/id-util';

/** A view that was shown. */
export class ViewHistoryItem {
  readonly itemId = uuid();
  /** What the page runtime keeps of it. */
  _nonOrwickClientStateMap?: Record<string, unknown>;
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
