import { registerRenderers } from '../../runtime';
import { inputDate } from './input-date';

registerRenderers('zux', { inputDate });
