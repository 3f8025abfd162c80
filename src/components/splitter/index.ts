import { listen } from '../../platform/dom';
import { registerRenderers } from '../../runtime';
import { turnNavigators } from './navigator';
import { createPanelItem } from './panel-item';
import { panelSplitter } from './panel-splitter';

registerRenderers('zux', { panelSplitter, panelItem: createPanelItem });

// One listener for all splitters, also for the "resize" events that containers raise on what they show anew.
listen(window, 'resize', turnNavigators);
