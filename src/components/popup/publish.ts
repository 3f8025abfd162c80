/*
 * Puts the popup operations on the global zux objects, where callers reach them without importing
 * them. Loading this module is enough.
 */
import type { ZuxNode, ZuxTag } from '../../runtime';
import type { PopupOperations } from '../../runtime/signatures';
import { processClosePopupBehavior, processShowPopupBehavior } from './behaviors';
import { closePopups } from './open-popups';

const popups: PopupOperations<ZuxNode, ZuxTag> = { processShowPopupBehavior, processClosePopupBehavior };
Object.assign(zux, popups);
Object.assign(qiv.vq.internal.zux, { closePopups });
