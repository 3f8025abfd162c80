import { registerRenderers } from '../../runtime';
import { iterator } from './iterator';
import { listItem } from './list-item';
import { listView } from './list-view';

registerRenderers('zux', { listView, listItem, iterator });
