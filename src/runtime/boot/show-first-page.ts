import {
  fine,
  getInitialViewId,
  getLocalizedText,
  initializeController,
  type NavigationResult,
  NO_FEATURE_ENTRY_POINT,
  perfLog,
  showAlert,
} from '../../controller';
import { getEntryPointDocumentPath, getFeatureRoot, getQueryString } from '../../core/base';
import { beginWith, hideLoadingIndicatorOnlyIfFirstTime, watchStart } from '../../runtime';

/** Shows the page that the feature starts with. */
export async function showFirstZuxPage(): Promise<void> {
  fine('BEGIN: showFirstZuxPage()');
  const endWatch = watchStart();
  let page: string;
  try {
    page = await findFirstPage(getQueryString());
  } catch (error) {
    endWatch();
    showAlert((error as Error).message);
    // Nothing else will: the native host waits for the page to be complete.
    hideLoadingIndicatorOnlyIfFirstTime();
    throw error;
  }
  fine(`displaying initial view, page=${page}`);
  perfLog('BEGIN: display first ZUX page');
  beginWith(page)
    .always(endWatch)
    .done(() => perfLog('END: display first ZUX page'))
    .fail((error) => qiv.vq.internal.zux.errorHandlerImpl(null, error));
}

async function findFirstPage(query: string): Promise<string> {
  qiv.FEATURE_ROOT = getFeatureRoot(query);
  fine(qiv.FEATURE_ROOT ? `using feature root of: ${qiv.FEATURE_ROOT}` : 'no feature root specified');
  const { dtMode } = qiv.vq.environment.profile;
  if (!dtMode) {
    await initialize();
  }
  const entryPoint = getEntryPointDocumentPath(query);
  if (!entryPoint) {
    throw new Error(getLocalizedText(NO_FEATURE_ENTRY_POINT));
  }
  fine(`entryDocPath=${entryPoint}`);
  // A design tool previews the page itself, outside of any task flow.
  return dtMode ? entryPoint : findInitialView(entryPoint);
}

async function initialize(): Promise<void> {
  perfLog('BEGIN: initialize QivcContext');
  await new Promise<void>((resolve, reject) => {
    initializeController(resolve, (message) =>
      reject(new Error(`Failed to initialize the QivcContext: ${message}`)),
    );
  });
  perfLog('END: initialize QivcContext');
}

async function findInitialView(entryPoint: string): Promise<string> {
  perfLog('BEGIN: determine first viewId');
  const result = await new Promise<NavigationResult>((resolve, reject) => {
    getInitialViewId(
      { entryPoint },
      (_request, first) => resolve(first),
      (_request, message) => reject(new Error(message)),
    );
  });
  perfLog('END: determine first viewId');
  const page = result.getVdlDocumentPath();
  if (!result.isNewViewId() || !page) {
    throw new Error('failed to determine initial view to display');
  }
  return page;
}
