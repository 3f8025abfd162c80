import { addPageLanguage, rules } from '../../runtime';
import { tags } from './tags';

addPageLanguage(
  'http://qiv.example/qiv/vq/zux/hyv',
  new Map(Object.entries(tags).map(([name, texts]) => [name, rules(...texts)])),
);
