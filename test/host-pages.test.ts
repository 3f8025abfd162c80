import type { Page } from 'playwright';
import { expect, it } from 'vitest';
import { serveFeature, usePhone } from './phone';

const phone = usePhone();

interface Host {
  /** What the page says before the base script. */
  setup: string;
  body?: string;
  profile?: object;
  query?: string;
  files?: Record<string, string>;
}

/** Opens a host page of the application's own, which lies in another folder than the runtime. */
async function openHost({ setup, body = '', profile, query = '', files = {} }: Host): Promise<Page> {
  const page = await phone.open('/qiv.login.android.html');
  const config = { 'qivc-mobile-config.xml': '<qivc-mobile-config/>' };
  await serveFeature(page, '/samples/own/public_html', { ...config, ...files });
  const html = `<!doctype html><html><head><meta charset="utf-8"><script>qiv = { wwwPath: '/', ${setup} }</script>
    <script src="/js/qiv.base.js"></script></head><body>${body}</body></html>`;
  await page.route(/hosts\/own/, (route) => route.fulfill({ body: html, contentType: 'text/html' }));
  if (profile) {
    await page.route('**/js/profile*.json', (route) => route.fulfill({ json: profile }));
  }
  await page.goto(`/hosts/own.html?featureRoot=/samples/own&file=home.zux${query}`);
  return page;
}

const pageOf = (tags: string) =>
  `<zux:view xmlns:zux="http://qiv.example/qiv/vq/zux" xmlns:hyvm="http://qiv.example/qiv/vq/zux/hyv">${tags}</zux:view>`;

it('works on mock data in another folder than the runtime', async () => {
  const page = await openHost({
    setup: "_bootstrapMode: 'hosted'",
    query: '&lang=de',
    files: {
      'model.jso': '{ "sales": 7 }',
      'home.zux': pageOf(`
        <zux:outputText value="Sold: #{sales}, left: #{pageFlowScope.left}."/>
        <hyvm:barChart id="chart"/>
        <zux:commandButton text="Go"/>`),
    },
  });
  await page.getByText('Sold: 7, left: .').waitFor();
  await page.locator('svg').first().waitFor();
  await page.waitForTimeout(500);
  expect(await page.locator('.messageBox').count()).toBe(0);
  const ask = () =>
    new Promise((answer) =>
      qiv.vq.api.getApplicationInformation(answer, (_request, error) => answer(String(error))),
    );
  expect(await page.evaluate(ask)).toContain('Operation not supported in the current environment');
});

it('follows outcomes where a page of the application has shown the first page itself', async () => {
  const page = await openHost({
    setup: '',
    // No locale, and no Java side.
    profile: {
      jsResources: ['core', 'dom'].map((name) => `js/qiv.${name}.js`).concat('js/zux.js', 'js/qivc.js'),
    },
    body: `<div id="bodyPage" style="height: 100vh"></div><script>
      document.addEventListener('showpagecomplete', () => {
        qiv.FEATURE_ROOT = '/samples/own';
        const show = (request, result) => qiv.vq.api.zux.displayZuxPage(result.getVdlDocumentPath());
        const begin = () =>
          qivc.NavigationHandler.getInitialViewId({ entryPoint: 'home.zux', inputParams: null }, show, console.error);
        qivc.internal.QivcContext.initialize(begin, console.error);
      });
      addEventListener('load', () => document.dispatchEvent(new Event('deviceready')));</script>`,
    files: {
      'qivc-mobile-config.xml': `<qivc-mobile-config>
        <view id="home"><page>home.zux</page></view><view id="next"><page>next.zux</page></view>
        <control-flow-rule><from-activity-id>home</from-activity-id>
          <control-flow-case><from-outcome>next</from-outcome><to-activity-id>next</to-activity-id></control-flow-case>
        </control-flow-rule></qivc-mobile-config>`,
      'model.jso': '{}',
      'home.zux': pageOf('<zux:outputText value="Home"/>'),
      'next.zux': pageOf('<zux:outputText value="Next"/>'),
    },
  });
  await page.getByText('Home').waitFor();
  await page.evaluate(() => qiv.vq.api.zux.doNavigation('next'));
  await page.getByText('Next').waitFor();
});
