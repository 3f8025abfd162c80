import { arrangeChildren, registerRenderers, withUpkeep } from '../../runtime';
import { turnNavigators } from './navigator';
import { watchOrientation } from './orientation';
import { createPanelItem } from './panel-item';
import { panelSplitter } from './panel-splitter';

registerRenderers('zux', {
  panelSplitter,
  panelItem: withUpkeep(createPanelItem, { arrange: arrangeChildren }),
});

watchOrientation(turnNavigators);
