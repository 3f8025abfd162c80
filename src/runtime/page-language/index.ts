import { setPageCheck } from '../../runtime';
import { checkPage } from './check-page';

export { addPageLanguage } from './languages';
export { rules } from './tags';
export type { ValueTable } from './values';

setPageCheck(checkPage);
