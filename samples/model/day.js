import { customers } from './customers.js';
import { labelOf, lang, say, toItems, weekdayOf } from './language.js';
import { picturesOf } from './pictures.js';
import { Report, reports } from './report.js';
import { texts } from './texts.js';
import { visitChoices } from './visit.js';

const statuses = toItems([
  ['planned', 'Planned', 'مخطط'],
  ['travelling', 'On the way', 'في الطريق'],
  ['working', 'On site', 'في الموقع'],
]);

/** What there is to do, and the task flow that reports it. */
const tasks = {
  service: [say('Boiler service', 'صيانة الغلاية'), 'inspection'],
  safety: [say('Safety check', 'فحص السلامة'), 'inspection'],
  leak: [say('Leaking radiator', 'تسرب من المشع'), 'repair'],
  cold: [say('No hot water', 'لا يوجد ماء ساخن'), 'repair'],
  noise: [say('Noisy pump', 'ضجيج في المضخة'), 'repair'],
  thermostat: [say('New thermostat', 'منظم حرارة جديد'), 'repair'],
};

let lastNumber = 4120;

function makeJob(task, customerId, status = 'planned', report = null) {
  const [title, flow] = tasks[task];
  const { name } = customers[customerId];
  return {
    id: String(++lastNumber),
    title,
    customerId,
    customerName: name,
    isRepair: flow === 'repair',
    reportFlow: `flows/report.xml#${flow}`,
    status,
    get isDone() {
      return this.status === 'done';
    },
    get statusText() {
      return this.isDone ? texts.done : labelOf(statuses, this.status);
    },
    /** The time and the day come with the place in the list. */
    start: null,
    daysAhead: 0,
    get day() {
      return [texts.today, texts.tomorrow][this.daysAhead] ?? weekdayOf(this.start);
    },
    minutesAway: 20,
    notes: '',
    pictures: picturesOf(task),
    report,
  };
}

const TIMES = [8, 9.5, 11, 13, 15];

const jobs = phoneBridge.model.collection(
  [
    makeJob('service', 'bakery', 'done', {
      ...Report(),
      result: 'passed',
      start: new Date(new Date().setHours(8, 5, 0, 0)),
      isSigned: true,
    }),
    makeJob('leak', 'school', 'travelling'),
    makeJob('cold', 'hotel'),
    makeJob('thermostat', 'family'),
    makeJob('safety', 'practice'),
    makeJob('noise', 'hotel'),
    makeJob('service', 'school'),
    makeJob('leak', 'practice'),
    makeJob('safety', 'bakery'),
    makeJob('cold', 'family'),
    makeJob('service', 'hotel'),
    makeJob('thermostat', 'bakery'),
    makeJob('noise', 'family'),
    makeJob('safety', 'school'),
    makeJob('leak', 'hotel'),
    makeJob('service', 'practice'),
  ],
  { rangeSize: 10 },
);

function planTimes() {
  jobs.rows.forEach((job, index) => {
    const start = new Date();
    job.daysAhead = Math.floor(index / TIMES.length);
    const hours = TIMES[index % TIMES.length];
    start.setDate(start.getDate() + job.daysAhead);
    start.setHours(hours, (hours % 1) * 60, 0, 0);
    job.start = start;
  });
}
planTimes();

/** The technician's jobs, and the one that he is at. */
export const day = {
  jobs,
  statuses,
  isSorting: false,
  jobId: jobs.rows[0].id,
  get job() {
    return jobs.find(this.jobId);
  },
  get customer() {
    return customers[this.job.customerId];
  },
  get progress() {
    const todays = jobs.rows.slice(0, TIMES.length);
    return texts.progress
      .replace('{0}', todays.filter((job) => job.isDone).length)
      .replace('{1}', todays.length);
  },

  toggleSorting() {
    this.isSorting = !this.isSorting;
  },
  /** The visits change places; the times of the day stay. */
  move({ rowKeyMoved, rowKeyInsertedBefore }) {
    jobs.move(rowKeyMoved, rowKeyInsertedBefore);
    planTimes();
  },
  /** The job becomes the first one of the next day. */
  putOff() {
    const days = Math.floor(jobs.keys().indexOf(this.jobId) / TIMES.length);
    jobs.move(this.jobId, jobs.rows[(days + 1) * TIMES.length + 1]?.id);
    planTimes();
  },
  arrive() {
    this.job.status = 'working';
  },
  reopen() {
    this.job.status = 'working';
    return '__back';
  },
  /** The outcome: back to the list, or the end of the day. */
  finish(reportNumber) {
    Object.assign(this.job, { report: reports.get(reportNumber), status: 'done' });
    return jobs.rows.slice(0, TIMES.length).every((job) => job.isDone) ? 'last' : '__back';
  },
  /** Plans a booked visit, and tells when it is. */
  addVisit(service, date, time) {
    jobs.rows.push(makeJob(service, this.job.customerId));
    planTimes();
    // With the digits that all other dates on the pages have.
    const day = new Date(date).toLocaleDateString(lang, { dateStyle: 'medium', numberingSystem: 'latn' });
    return `${day}, ${labelOf(visitChoices.times, time)}`;
  },
};
