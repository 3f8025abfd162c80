import './publish';

export { getInitialViewId, handleNavigation } from './navigation-handler';
export { NavigationResult } from './navigation-result';
export { initialize as initializeController } from './state/qivc-context';
export { fine, perfLog, showAlert } from './util/log-util';
export { getLocalizedText, NO_FEATURE_ENTRY_POINT } from './util/msg-util';
