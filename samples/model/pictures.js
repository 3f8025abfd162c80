import { say } from './language.js';

const picture = (name, text) => ({ source: `/images/pictures/${name}.svg`, text });

const house = picture('house', say('Side door, ring twice', 'الباب الجانبي، رن الجرس مرتين'));
const cellar = picture('cellar', say('Stopcock in the cellar', 'صمام الإغلاق في القبو'));
const boiler = picture('boiler', say('The boiler', 'الغلاية'));
const radiator = picture('radiator', say('Water on the floor', 'ماء على الأرض'));
const valve = picture('valve', say('It drips here', 'التسرب من هنا'));

/** What the customer has sent with a job. */
export const picturesOf = (task) =>
  task === 'leak' ? [radiator, valve, cellar, house] : [boiler, cellar, house];
