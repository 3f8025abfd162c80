import { expect, it } from 'vitest';
import { openInContainer } from './container/open';
import { usePhone } from './phone';

const phone = usePhone();

const views = ['first', 'second', 'third'];

/** Java leads to the second page at once, and from there to the third one at the moment that the address names. */
const tour = {
  'model.js': `
    javaSide.delay = 20;
    const moment = new URLSearchParams(location.search).get('moment');
    const lead = (outcome) => setTimeout(() => qiv.vq.api.zux.doNavigation(outcome));
    const { exec } = phoneBridge;
    let calls = 0;
    phoneBridge.exec = (...call) => {
      exec(...call);
      calls++;
      if (moment === 'call ' + calls) {
        lead('third');
      }
    };
    document.addEventListener(moment, () => lead('third'), { once: true });
    phoneBridge.model.define({ variables: { place: 'Oslo' } });
    lead('second');`,
  ...Object.fromEntries(
    views.map((view) => [
      `public_html/${view}.zux`,
      `<zux:view xmlns:zux="http://qiv.example/qiv/vq/zux"><zux:outputText value="The ${view} in #{place}"/></zux:view>`,
    ]),
  ),
  'public_html/qivc-mobile-config.xml': `<qivc-mobile-config>
    ${views.map((view) => `<view id="${view}"><page>/${view}.zux</page></view>`).join('')}
    ${views
      .slice(1)
      .map(
        (to, index) => `<control-flow-rule>
          <from-activity-id>${views[index]}</from-activity-id>
          <control-flow-case><from-outcome>${to}</from-outcome><to-activity-id>${to}</to-activity-id></control-flow-case>
        </control-flow-rule>`,
      )
      .join('')}
  </qivc-mobile-config>`,
};

const tourAddress = '/bootstrap.html?featureRoot=/samples/own&file=first.zux&moment=';

it('follows where Java leads at any moment from the start to the second page', async () => {
  // The last call is for the second page.
  const calls = Array.from({ length: 9 }, (_, index) => `call ${index + 1}`);
  const open = async (moment: string) => {
    const page = await openInContainer(phone, tourAddress + moment, tour);
    await page.getByText('The third in Oslo').waitFor();
    expect(await page.getByRole('alertdialog').allInnerTexts()).toEqual([]);
  };
  await Promise.all(['transitionstart', ...calls].map(open));
});

it('follows where Java leads when the first page fails', async () => {
  const files = { ...tour, 'public_html/first.zux': '<zux:view' };
  const page = await openInContainer(phone, `${tourAddress}transitionstart`, files);
  await page.getByText('The second in Oslo').waitFor();
});

const desk = {
  'model.js': `
    javaSide.plainBeans = ['desk'];
    const jobs = ['Radiator', 'Boiler', 'Valve'].map((name, index) => ({ id: index + 1, name }));
    phoneBridge.model.define({ variables: { desk: { jobs, job: jobs[0] } } });`,
  'public_html/jobs.zux': `<zux:view xmlns:zux="http://qiv.example/qiv/vq/zux">
    <zux:outputText id="last" value="Last: #{desk.job.name}"/>
    <zux:listView value="#{desk.jobs}" var="row">
      <zux:listItem action="open">
        <zux:outputText value="#{row.name}"/>
        <zux:setPropertyListener from="#{row}" to="#{desk.job}"/>
      </zux:listItem>
    </zux:listView>
    <zux:listView value="#{desk.jobs}" var="row">
      <zux:listItem>
        <zux:outputText value="Look at #{row.name}"/>
        <zux:setPropertyListener from="#{row}" to="#{desk.job}"/>
        <zux:showPopupBehavior popupId="p" type="action" align="overlapMiddleCenter" alignId="last"/>
      </zux:listItem>
    </zux:listView>
    <zux:popup id="p"><zux:outputText value="In a popup: #{desk.job.name}"/></zux:popup>
  </zux:view>`,
  'public_html/job.zux': `<zux:view xmlns:zux="http://qiv.example/qiv/vq/zux">
    <zux:outputText value="Opened: #{desk.job.name}"/><zux:inputText value="#{desk.job.name}"/>
    <zux:commandButton text="Back" action="__back"/>
  </zux:view>`,
  'public_html/qivc-mobile-config.xml': `<qivc-mobile-config>
    <view id="jobs"><page>/jobs.zux</page></view><view id="job"><page>/job.zux</page></view>
    <control-flow-rule>
      <from-activity-id>jobs</from-activity-id>
      <control-flow-case><from-outcome>open</from-outcome><to-activity-id>job</to-activity-id></control-flow-case>
    </control-flow-rule>
  </qivc-mobile-config>`,
};

it('shows what the user has stored in a plain bean', async () => {
  const page = await openInContainer(phone, '/bootstrap.html?featureRoot=/samples/own&file=jobs.zux', desk);
  for (const job of ['Boiler', 'Valve']) {
    await page.getByText(job, { exact: true }).tap();
    await page.getByText(`Opened: ${job}`).waitFor();
    await page.getByText('Back').tap();
    await page.getByText(`Last: ${job}`).waitFor();
  }
  await page.getByText('Valve', { exact: true }).tap();
  await page.locator('input').fill('Pump');
  await page.locator('input').blur();
  await page.getByText('Opened: Pump').waitFor();
  await page.getByText('Back').tap();
  await page.getByText('Look at Boiler').tap();
  await page.getByText('In a popup: Boiler').waitFor();
  await page.getByText('Last: Boiler').waitFor();
});

const diary = {
  'model.js': `
    const hour = (hours) => ({ start: new Date(Date.UTC(2024, 0, 15, hours)), count: hours });
    phoneBridge.model.define({ variables: { visit: hour(12), visits: [hour(9), hour(12)] } });`,
  'public_html/diary.zux': `<zux:view xmlns:zux="http://qiv.example/qiv/vq/zux" xmlns:hyvm="http://qiv.example/qiv/vq/zux/hyv">
    <zux:inputDate id="date" label="Start" inputType="datetime" value="#{visit.start}"/>
    <zux:listView value="#{visits}" var="row"><zux:listItem>
      <zux:outputText value="#{row.start}"><zux:convertDateTime type="time"/></zux:outputText>
    </zux:listItem></zux:listView>
    <zux:inputText label="Day" value="#{visit.start}"><zux:convertDateTime/></zux:inputText>
    <hyvm:lineChart id="chart" value="#{visits}" var="row" timeAxisType="enabled" inlineStyle="width:300px;height:200px">
      <zux:facet name="dataStamp">
        <hyvm:chartDataItem series="Visits" group="#{row.start}" value="#{row.count}"/>
      </zux:facet>
    </hyvm:lineChart>
  </zux:view>`,
  'public_html/qivc-mobile-config.xml': '<qivc-mobile-config/>',
};

it('shows the times of the zone that the user has travelled to', async () => {
  const page = await openInContainer(phone, '/bootstrap.html?featureRoot=/samples/own&file=diary.zux', diary);
  const session = await page.context().newCDPSession(page);
  const travelTo = async (timezoneId: string) => {
    await session.send('Emulation.setTimezoneOverride', { timezoneId });
    await page.evaluate(() => document.dispatchEvent(new Event('visibilitychange')));
  };
  await travelTo('Europe/London');
  await page.getByText('Jan 15, 2024 12:00 PM').tap();
  await page.getByRole('dialog').waitFor();
  await travelTo('Asia/Tokyo');
  // What had been chosen there was meant for the other zone.
  await page.getByRole('dialog').waitFor({ state: 'detached' });
  await page.getByText('Jan 15, 2024 9:00 PM').waitFor();
  expect(await page.locator('.zux-listItem').allInnerTexts()).toEqual(['6:00\u202fPM', '9:00\u202fPM']);
  await page.locator('#chart').getByText('18:00').waitFor();

  await page.locator('input').fill('2/1/24');
  await travelTo('Europe/London');
  await page.getByText('Jan 15, 2024 12:00 PM').waitFor();
  expect(await page.locator('input').inputValue()).toBe('2/1/24');
});
