import { publishClasses } from '../../../toolkit';
import * as classes from './classes';

publishClasses(classes);
