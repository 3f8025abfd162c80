import { addPageLanguage, rules } from '../../runtime/page-language';
import { tags } from './tags';
import { values } from './values';

addPageLanguage('http://qiv.example/qiv/vq/zux/hyv', {
  prefix: 'hyvm',
  tags: new Map(Object.entries(tags).map(([name, texts]) => [name, rules(...texts)])),
  values,
});
