import { registerRenderers } from '../../runtime';
import { iterator } from './iterator';
import { createListItem } from './list-item';
import { listView } from './list-view';

registerRenderers('zux', { listView, listItem: createListItem, iterator });
