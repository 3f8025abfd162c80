import { lang, say, weekdayOf } from './language.js';
import { texts } from './texts.js';

/** Noon of this week's Monday, or so many days from it. */
function dayFromMonday(days) {
  const date = new Date();
  date.setHours(12, 0, 0, 0);
  date.setDate(date.getDate() - ((date.getDay() + 6) % 7) + days);
  return date;
}

const days = [
  [3, 1],
  [2, 2],
  [4, 1],
  [1, 3],
  [2, 1],
].map(([repairs, inspections], index) => ({
  id: String(index),
  repairs,
  inspections,
  get name() {
    // Arabic has no short names of days.
    return dayFromMonday(index).toLocaleDateString(lang, { weekday: say('short', 'long') });
  },
}));

const trend = (name, values) => ({
  name,
  values: values.map((value) => ({ value })),
  latest: values.at(-1),
});

/** What the technician has done this week, and how it compares with the weeks before. */
export const week = {
  days,
  dayId: '2',
  get dayText() {
    const { repairs, inspections } = days[this.dayId];
    return texts.jobsOfDay
      .replace('{0}', weekdayOf(dayFromMonday(Number(this.dayId))))
      .replace('{1}', repairs + inspections);
  },

  hours: 36,
  hoursAgreed: 38,
  get hoursText() {
    return texts.hoursOf.replace('{0}', this.hours).replace('{1}', this.hoursAgreed);
  },
  hoursByKind: [
    { name: texts.repairs, hours: 16.5 },
    { name: texts.inspections, hours: 9 },
    { name: say('On the road', 'على الطريق'), hours: 7.5 },
    { name: say('Reports', 'التقارير'), hours: 3 },
  ],

  trips: [286, 342, 305, 391, 268, 324, 377, 318].map((kilometres, index) => ({
    kilometres,
    get monday() {
      return dayFromMonday((index - 7) * 7).toISOString();
    },
  })),
  trends: [
    trend(say('Calls', 'المكالمات'), [14, 9, 12, 17, 11, 8, 13, 10]),
    trend(say('Parts used', 'القطع المستخدمة'), [22, 25, 19, 28, 31, 27, 34, 33]),
    trend(say('Second visits', 'الزيارات الثانية'), [5, 4, 4, 6, 3, 3, 2, 1]),
  ],

  onTime: 92,
  stars: 4,
  get starsText() {
    return texts.starsOf.replace('{0}', this.stars);
  },
};
