import { warning } from './util/log-util';

/** Where a navigation leads. */
export class NavigationResult {
  constructor(
    private readonly newViewId: boolean,
    private readonly backNavigation: boolean,
    private readonly viewId: string | null,
    private readonly vdlDocumentPath: string | null,
    private readonly transitionType: string,
    private readonly featureExited: boolean,
  ) {}

  /** Whether the view was entered anew. */
  isNewViewId(): boolean {
    return this.newViewId;
  }

  isBackNavigation(): boolean {
    return this.backNavigation;
  }

  getViewId(): string | null {
    return this.viewId;
  }

  /** The page file to show; null when the page stays. */
  getVdlDocumentPath(): string | null {
    return this.vdlDocumentPath;
  }

  getTransitionType(): string {
    return this.transitionType;
  }

  isFeatureExited(): boolean {
    return this.featureExited;
  }

  /** The older name of `isFeatureExited`. */
  isTaskFlowExited(): boolean {
    warning(
      'function qivc.NavigationResult.isTaskFlowExited() is deprecated, ' +
        'use qivc.NavigationResult.isFeatureExited() instead.',
    );
    return this.isFeatureExited();
  }

  toString(): string {
    return (
      `isNewViewId=${this.newViewId} isBackNav=${this.backNavigation} viewId=${this.viewId} ` +
      `vdlDocPath=${this.vdlDocumentPath} transitionType=${this.transitionType} ` +
      `featureExited=${this.featureExited}`
    );
  }
}
