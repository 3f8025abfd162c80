import { processClosePopupBehavior, processShowPopupBehavior } from './behaviors';
import { closePopups } from './open-popups';

Object.assign(zux, { processShowPopupBehavior, processClosePopupBehavior });
Object.assign(qiv.vq.internal.zux, { closePopups });
