import { getQueryString, getQueryStringParamValue, level, logInfoResource } from '../../core/base';
import { isDesignTime } from './design-time';

/** The folder of the page in a design tool. */
export function getDtFolderPath(): string | null {
  return getQueryStringParamValue(getQueryString(), 'zux_dtfolderpath');
}

export function currentPageContainingFolder(): string {
  const folder = getDtFolderPath();
  if (folder) {
    return folder;
  }
  try {
    const { zuxPage } = qiv.vq.internal.controller.ViewHistory.peek()!;
    const path = qivc.Util.addFeatureRootPrefix(zuxPage);
    return path.slice(0, path.lastIndexOf('/') + 1);
  } catch (error) {
    const method = 'currentPageContainingFolder';
    logInfoResource('ZUXInfoBundle', level.SEVERE, method, 'MSG_CURRENT_PAGE_FOLDER_FAILED', error);
    return '';
  }
}

export function hasProtocol(path: string): boolean {
  return /^:?\w+:/.test(path);
}

/** Where a file named in a page is: "/" starts at the feature's root, other paths beside the page. */
export function buildRelativePath(path: string): string {
  if (hasProtocol(path)) {
    return path;
  }
  const file = path.replace('\\', '/');
  if (!file.startsWith('/')) {
    return currentPageContainingFolder() + file;
  }
  const folder = getDtFolderPath() ?? '';
  return isDesignTime()
    ? folder.replace(/(public_html\/).*/, '$1') + file.slice(1)
    : qivc.Util.addFeatureRootPrefix(file.slice(1));
}
