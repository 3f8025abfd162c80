import type { Page } from 'playwright';
import { expect, it } from 'vitest';
import { openInContainer } from './container/open';
import { type Phone, serveFeature, usePhone } from './phone';

const phone = usePhone();

const view = (content: string) => `<zux:view xmlns:zux="http://qiv.example/qiv/vq/zux">${content}</zux:view>`;
/** Each outcome leads to the activity of its name. */
const cases = (outcomes: string[], guard = '') =>
  outcomes
    .map(
      (outcome) => `<control-flow-case>
        <from-outcome>${outcome}</from-outcome><to-activity-id>${outcome}</to-activity-id>${guard}
      </control-flow-case>`,
    )
    .join('');

/** Whose bean raises no events. */
const desk = {
  'model.js': `
    const desk = {
      id: 1,
      isChecked: false,
      answer: 'none',
      check() { this.isChecked = true; },
      choose() { this.id = 2; return 'record'; },
      ask() { return 'forty-two'; },
    };
    phoneBridge.model.define({ variables: { desk } });
    javaSide.plainBeans = ['desk', 'pageFlowScope'];`,
  'public_html/desk.zux': view(`
    <zux:outputText value="Record #{desk.id}, checked: #{desk.isChecked}, answer: #{desk.answer}"/>
    <zux:commandButton text="Check" actionListener="#{desk.check}"/>
    <zux:commandButton text="By router" action="router"/>
    <zux:commandButton text="By guard" action="done"/>
    <zux:commandButton text="Choose" action="#{desk.choose}"/>
    <zux:commandButton text="Ask" action="ask"/>`),
  'public_html/done.zux': view('<zux:outputText value="Done"/>'),
  'public_html/record.zux': view('<zux:outputText value="This is #{pageFlowScope.id}"/>'),
  'public_html/record.xml': `<qivc-mobile-config><task-flow-definition id="record">
    <default-activity>record</default-activity>
    <input-parameter-definition><name>id</name></input-parameter-definition>
    <view id="record"><page>/record.zux</page></view>
  </task-flow-definition></qivc-mobile-config>`,
  'public_html/qivc-mobile-config.xml': `<qivc-mobile-config>
    <view id="desk"><page>/desk.zux</page></view>
    <view id="done"><page>/done.zux</page></view>
    <router id="router"><case><expression>#{desk.isChecked}</expression><outcome>done</outcome></case></router>
    <method-call id="ask"><method>#{desk.ask}</method><return-value>#{desk.answer}</return-value></method-call>
    <task-flow-call id="record">
      <task-flow-reference><document>record.xml</document><id>record</id></task-flow-reference>
      <input-parameter><name>id</name><value>#{desk.id}</value></input-parameter>
    </task-flow-call>
    <control-flow-rule>
      <from-activity-id>desk</from-activity-id>
      ${cases(['router', 'ask', 'record'])}${cases(['done'], '<if>#{desk.isChecked}</if>')}
    </control-flow-rule>
    <control-flow-rule>
      <from-activity-id>router</from-activity-id>
      ${cases(['done'])}
    </control-flow-rule>
  </qivc-mobile-config>`,
};

async function openInBrowser(web: Phone, address: string, files: Record<string, string>): Promise<Page> {
  const page = await web.open('/qiv.login.android.html');
  await serveFeature(page, '/samples/own', files);
  await page.goto(address);
  return page;
}

const tap = (page: Page, text: string) => page.locator('.current').getByText(text, { exact: true }).tap();

it.each([
  ['a router decides by what holds', ['Check', 'By router'], 'Done'],
  ['a guard decides by what holds', ['Check', 'By guard'], 'Done'],
  ['a flow gets what holds', ['Choose'], 'This is 2'],
  ['the page shows what is returned', ['Ask'], 'Record 1, checked: false, answer: forty-two'],
])('without events, %s after a method', async (_case, taps, text) => {
  const page = await openInContainer(phone, '/bootstrap.html?featureRoot=/samples/own&file=desk.zux', desk);
  await page.getByText('Record 1').waitFor();
  for (const each of taps) {
    await tap(page, each);
  }
  await page.getByText(text, { exact: true }).waitFor();
});

const bean = (name: string, scope: string, value: string) => `<managed-bean>
  <managed-bean-name>${name}</managed-bean-name><managed-bean-class>desk.Note</managed-bean-class>
  <managed-bean-scope>${scope}</managed-bean-scope>
  <managed-property><property-name>text</property-name><value>${value}</value></managed-property>
</managed-bean>`;

const notes = {
  'model.js': `phoneBridge.model.define({ beans: { 'desk.Note': () => ({ text: '' }) } });`,
  'public_html/desk.zux': view('<zux:commandButton text="Write" action="write"/>'),
  'public_html/write.zux': view(`
    <zux:inputText label="Draft" value="#{viewScope.draft.text}"/>
    <zux:commandButton text="Send" action="send"/><zux:commandButton text="Back" action="__back"/>`),
  'public_html/send.zux': view(`
    <zux:outputText value="To #{pageFlowScope.letter.text}"/><zux:commandButton text="Back" action="__back"/>`),
  'public_html/send.xml': `<qivc-mobile-config><task-flow-definition id="send">
    <default-activity>send</default-activity>
    <input-parameter-definition><name>customer</name></input-parameter-definition>
    ${bean('letter', 'pageFlow', '#{pageFlowScope.customer}')}
    <view id="send"><page>/send.zux</page></view>
  </task-flow-definition></qivc-mobile-config>`,
  'public_html/qivc-mobile-config.xml': `<qivc-mobile-config>
    ${bean('draft', 'view', 'Dear')}
    <view id="desk"><page>/desk.zux</page></view>
    <view id="write"><page>/write.zux</page></view>
    <task-flow-call id="send">
      <task-flow-reference><document>send.xml</document><id>send</id></task-flow-reference>
      <input-parameter><name>customer</name><value>Ann</value></input-parameter>
    </task-flow-call>
    <control-flow-rule><from-activity-id>*</from-activity-id>${cases(['write', 'send'])}</control-flow-rule>
  </qivc-mobile-config>`,
};

it.each([
  ['a container of another make', openInContainer],
  ['a browser', openInBrowser],
])(
  'makes beans when they are read, and keeps those of a page for the way back: in %s',
  async (_name, open) => {
    const page = await open(phone, '/bootstrap.html?featureRoot=/samples/own&file=desk.zux', notes);
    const draft = page.locator('.current input');
    await tap(page, 'Write');
    await draft.fill('Dear Ann');
    await tap(page, 'Send');
    await page.getByText('To Ann', { exact: true }).waitFor();
    await tap(page, 'Back');
    await expect.poll(() => draft.inputValue()).toBe('Dear Ann');
    await tap(page, 'Back');
    await tap(page, 'Write');
    await expect.poll(() => draft.inputValue()).toBe('Dear');
  },
);

it('goes on showing what the flow of the page holds while another one is refused', async () => {
  const page = await openInContainer(phone, '/bootstrap.html?featureRoot=/samples/own&file=desk.zux', {
    'model.js': `
      const printer = { tries: 0, print() { this.tries++; throw new Error('No paper'); } };
      phoneBridge.model.define({ variables: { printer }, beans: { 'desk.Note': () => ({}) } });`,
    'public_html/desk.zux': view(`
      <zux:outputText id="letter" value="To #{pageFlowScope.letter.text}, tries: #{printer.tries}"/>
      <zux:commandButton text="Print" action="print"/>`),
    'public_html/print.xml': `<qivc-mobile-config><task-flow-definition id="print">
      <default-activity>print</default-activity>
      <method-call id="print"><method>#{printer.print}</method></method-call>
    </task-flow-definition></qivc-mobile-config>`,
    'public_html/qivc-mobile-config.xml': `<qivc-mobile-config>
      ${bean('letter', 'pageFlow', 'Ann')}
      <view id="desk"><page>/desk.zux</page></view>
      <task-flow-call id="print">
        <task-flow-reference><document>print.xml</document><id>print</id></task-flow-reference>
      </task-flow-call>
      <control-flow-rule><from-activity-id>desk</from-activity-id>${cases(['print'])}</control-flow-rule>
    </qivc-mobile-config>`,
  });
  await page.getByText('To Ann, tries: 0').waitFor();
  const texts = await page.evaluateHandle(() => {
    const seen: (string | undefined)[] = [];
    const note = () => seen.push(document.querySelector('#letter')?.textContent);
    new MutationObserver(note).observe(document.body, {
      childList: true,
      subtree: true,
      characterData: true,
    });
    return seen;
  });
  await tap(page, 'Print');
  await page.getByText('To Ann, tries: 1').waitFor();
  expect(new Set(await texts.jsonValue())).toEqual(new Set(['To Ann, tries: 0', 'To Ann, tries: 1']));
});
