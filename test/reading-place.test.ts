import type { Frame } from 'playwright';
import { expect, it } from 'vitest';
import { samplePage } from '../build/server';
import type {} from '../src/platform/container';
import { serveFeature, usePhone } from './phone';

interface Job {
  id: string;
  name: string;
  day: string;
}
declare const jobs: { all: { rows: Job[] }; plain: Job[]; note: string };
declare const makeJobs: (from: number, to: number) => Job[];

const phone = usePhone();

const view = (content: string) =>
  `<zux:view xmlns:zux="http://qiv.example/qiv/vq/zux"><zux:outputText value="#{jobs.note}"/>${content}</zux:view>`;
const list = (value: string, attributes = '') => `
  <zux:listView value="#{jobs.${value}}" var="job" ${attributes}>
    <zux:listItem><zux:outputText value="#{job.name}"/></zux:listItem>
  </zux:listView>`;
const GROUPED = 'dividerAttribute="day" collapsibleDividers="true"';
const pages = {
  'a list that scrolls itself': list('all.collectionModel', 'inlineStyle="height: 400px"'),
  'the page around a list': `<zux:panelPage>${list('all.collectionModel', GROUPED)}</zux:panelPage>`,
  'a page with plain rows': list('plain'),
};

/** The first row that is seen of the page, and where. */
const look = (frame: Frame) =>
  frame.evaluate(() => {
    const rows = [...document.querySelectorAll('.current .zux-listItem')];
    const seen = rows.find((row) => row.getBoundingClientRect().bottom > 150);
    return seen && [seen.textContent, Math.round(seen.getBoundingClientRect().top)];
  });

it.each(Object.entries(pages))('keeps the rows of %s where they are seen', async (_case, content) => {
  const page = await phone.open('/qiv.login.android.html');
  await serveFeature(page, '/samples/jobs', {
    'model.js': `
      const makeJobs = (from, to) => Array.from({ length: to - from }, (_, i) => (
        { id: 'j' + (from + i), name: 'Job ' + (from + i), day: 'Day ' + Math.floor((from + i) / 10) }));
      const jobs = { all: phoneBridge.model.collection(makeJobs(0, 90), { rangeSize: 200 }), plain: makeJobs(0, 90), note: '' };
      Object.assign(globalThis, { jobs, makeJobs });
      phoneBridge.model.define({ variables: { jobs } });`,
    'public_html/qivc-mobile-config.xml': `<qivc-mobile-config>
      <view id="jobs"><page>/jobs.zux</page></view><view id="job"><page>/job.zux</page></view>
      <control-flow-rule><from-activity-id>jobs</from-activity-id>
        <control-flow-case><from-outcome>job</from-outcome><to-activity-id>job</to-activity-id></control-flow-case>
      </control-flow-rule></qivc-mobile-config>`,
    'public_html/jobs.zux': view(content),
    'public_html/job.zux': view('<zux:commandLink text="Jobs" action="__back"/>'),
  });
  await page.setContent('<iframe style="width: 390px; height: 700px"></iframe>');
  const frame = page.frames()[1];
  await frame.goto('/bootstrap.html?featureRoot=/samples/jobs&file=jobs.zux');
  const row = frame.getByText('Job 42', { exact: true });
  const change = (step: (rows: Job[]) => void) =>
    frame.evaluate(
      `phoneBridge.model.change(() => [jobs.all.rows, jobs.plain = [...jobs.plain]].forEach(${step}))`,
    );
  await row.evaluate((element) => element.scrollIntoView({ block: 'center' }));
  // The web view tells of it with the next frame.
  await page.waitForTimeout(200);
  const seen = await look(frame);

  await change((rows) => rows.splice(3, 1, ...makeJobs(100, 104)));
  await frame.getByText('Job 103', { exact: true }).waitFor({ state: 'attached' });
  expect(await look(frame)).toEqual(seen);

  await page.locator('iframe').evaluate((web) => web.style.setProperty('display', 'none'));
  await frame.evaluate(() => qiv.vq.api.zux.doNavigation('job'));
  await frame.getByText('Jobs').waitFor({ state: 'attached' });
  await change((rows) => rows.splice(0, 2));
  await page.locator('iframe').evaluate((web) => web.style.removeProperty('display'));
  await frame.getByText('Jobs').tap();
  await expect.poll(() => look(frame)).toEqual(seen);
});

it('keeps the field in which the user writes where it is, also where nobody has scrolled', async () => {
  const page = await phone.open(samplePage);
  await page.getByText('No hot water').first().tap();
  const notes = page.getByLabel('Notes');
  await notes.tap();
  const place = await notes.boundingBox();
  await page.evaluate(`import('/samples/model/day.js').then(({ day }) =>
    phoneBridge.model.change(() => Object.assign(day.job, { status: 'travelling' })))`);
  await page.getByText('Minutes away').waitFor();
  expect(await notes.boundingBox()).toEqual(place);
});
