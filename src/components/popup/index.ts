/*
 * Installs the popup operations and registers the renderer for popup tags.
 */
import './publish';
import { registerRenderers } from '../../runtime';
import { popup } from './popup';

registerRenderers('zux', { popup });
