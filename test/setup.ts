import { watchErrors } from './errors';
import '../src/core/base';

watchErrors();
