import type { Page } from 'playwright';
import type { Phone } from '../phone';
import { openInContainer } from './open';

declare global {
  var m: Record<string, unknown>;
}

/** A page whose beans tell only what they push themselves. Answers are worked out before they travel. */
export async function openBeans(phone: Phone, delay: number, model: string, content: string): Promise<Page> {
  const page = await openInContainer(phone, '/bootstrap.html?featureRoot=/samples/own&file=page.zux', {
    'model.js': `
      const push = (name) => javaSide.push({ variableChanges: { ['m.' + name]: m[name] } });
      const pushRows = () => {
        const type = 'vantrel.qivvq.bindings.dbf.TreeBindings';
        const rows = { '.type': type, id: 'm.rows', treeNodeBindings: { keys: m.rows.keys() } };
        javaSide.push({ variableChanges: { 'm.rows.collectionModel': rows } });
      };
      /** Work in the background, of which Java tells before the answer is there. */
      const later = (work) => setTimeout(work, 40);
      window.m = { ${model} };
      m.rows = phoneBridge.model.collection(m.list ?? []);
      javaSide.plainBeans.push('m');
      phoneBridge.model.define({ variables: { m } });`,
    'public_html/page.zux': `<zux:view xmlns:zux="http://qiv.example/qiv/vq/zux">${content}</zux:view>`,
    'public_html/empty.zux': `<zux:view xmlns:zux="http://qiv.example/qiv/vq/zux"><zux:outputText value="Nobody"/></zux:view>`,
    'public_html/qivc-mobile-config.xml': `<qivc-mobile-config>
      <default-activity>page</default-activity><view id="page"><page>/page.zux</page></view>
      <view id="empty"><page>/empty.zux</page></view>
      <method-call id="idle"><method>#{m.idle}</method><outcome><fixed-outcome>done</fixed-outcome></outcome></method-call>
      <control-flow-rule><from-activity-id>*</from-activity-id>
        <control-flow-case><from-outcome>empty</from-outcome><to-activity-id>empty</to-activity-id></control-flow-case>
        <control-flow-case><from-outcome>to the same page</from-outcome><to-activity-id>page</to-activity-id></control-flow-case>
        <control-flow-case><from-outcome>through a method</from-outcome><to-activity-id>idle</to-activity-id></control-flow-case>
        <control-flow-case><from-outcome>done</from-outcome><to-activity-id>page</to-activity-id></control-flow-case>
      </control-flow-rule>
    </qivc-mobile-config>`,
  });
  await page.locator('.zux-commandButton').first().waitFor();
  await page.evaluate((delay) => Object.assign(javaSide, { delay }), delay);
  return page;
}

export const field = (path: string) => `<zux:inputText label="${path}" value="#{m.${path}}"/>`;
export const button = (name: string, rest = '/>') =>
  `<zux:commandButton text="${name}" actionListener="#{m.${name}}"${rest}`;

export async function type(page: Page, label: string, text: string): Promise<void> {
  await page.getByLabel(label).tap();
  await page.keyboard.type(text);
}
