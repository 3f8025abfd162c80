import type { Page } from 'playwright';
import { it } from 'vitest';
import { openInContainer } from './container/open';
import { usePhone } from './phone';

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

const tap = (page: Page, text: string) => page.getByText(text, { exact: true }).tap();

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
