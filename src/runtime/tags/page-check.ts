import { Framework, inWww, level } from '../../core/base';
import { includeScript } from './includes';
import type { ZuxTag } from './zux-tag';

type PageCheck = (path: string, root: ZuxTag) => void;

let check: PageCheck | undefined;

export function setPageCheck(pageCheck: PageCheck): void {
  check = pageCheck;
}

/** Only who writes pages has them checked: the script for that comes when warnings are on. */
export function checkPage(path: string, root: ZuxTag): void {
  if (Framework.isLoggable(level.WARNING)) {
    includeScript(inWww('js/page-language.js'));
    check?.(path, root);
  }
}
