import { lang, say } from './language.js';
import { texts } from './texts.js';

const depot = (id, name, longitude, latitude) => ({ id, name, longitude, latitude });

/** What the whole company does this week, the busiest countries first. */
const countries = [
  ['GBR', 'GB', 412],
  ['DEU', 'DE', 365],
  ['FRA', 'FR', 318],
  ['SWE', 'SE', 187],
  ['POL', 'PL', 164],
  ['ITA', 'IT', 142],
  ['ESP', 'ES', 121],
  ['NOR', 'NO', 74],
  ['FIN', 'FI', 58],
  ['ROU', 'RO', 41],
  ['AUT', 'AT', 39],
  ['PRT', 'PT', 22],
].map(([id, code, jobs]) => ({
  id,
  jobs,
  amount:
    jobs > 300 ? texts.over.replace('{0}', 300) : jobs > 100 ? '100–300' : texts.under.replace('{0}', 100),
  get text() {
    const name = new Intl.DisplayNames([lang], { type: 'region' }).of(code);
    return texts.jobsOfDay.replace('{0}', name).replace('{1}', jobs);
  },
}));

export const regions = {
  countries,
  depots: [
    depot('london', say('London', 'لندن'), -0.1, 51.5),
    depot('lyon', say('Lyon', 'ليون'), 4.8, 45.8),
    depot('warsaw', say('Warsaw', 'وارسو'), 21, 52.2),
  ],
  chosenKey: 0,
  get chosen() {
    return countries[this.chosenKey]?.text ?? texts.tapCountry;
  },
  choose({ selectedRowKeys: [key] }) {
    this.chosenKey = key;
  },
};
