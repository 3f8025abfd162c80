import { expect, it, vi } from 'vitest';
import { Framework, level } from '../../core/base';
import { ZuxTag } from '../../runtime';
import { checkPage } from '../../runtime/page-language/check-page';
import '..';
import '.';

const warn = vi.spyOn(console, 'warn').mockImplementation(() => {});

it.each([
  ['<hyvm:barChart vlaue="#{a}"/>', '<hyvm:barChart>: There is no attribute "vlaue".'],
  ['<hyvm:barChart><zux:facet name="dataStmp"/></hyvm:barChart>', /has no facet "dataStmp"/],
  ['<hyvm:lineChart><hyvm:legned/></hyvm:lineChart>', '<hyvm:legned>: There is no tag of this name'],
  ['<hyvm:ledGauge type="cirle"/>', /"type" doesn't know "cirle", but circle, /],
  ['<hyvm:pieChart readOnly="true"/>', '<hyvm:pieChart>: There is no attribute "readOnly".'],
  ['<hyvm:barChart><hyvm:dataItem/></hyvm:barChart>', /does nothing outside the facet "dataStamp"/],
  ['<hyvm:ledGauge value="1" type="star" inlineStyle="height: 9px"/>', null],
  // The chart takes what stands there by any name.
  [
    '<hyvm:pieChart><zux:facet name="dataStamp"><hyvm:slice value="1" group="a"/></zux:facet></hyvm:pieChart>',
    null,
  ],
])('tells the author of a page what is wrong with %s', (content, text) => {
  const names = 'xmlns:zux="http://qiv.example/qiv/vq/zux" xmlns:hyvm="http://qiv.example/qiv/vq/zux/hyv"';
  const page = new DOMParser().parseFromString(`<zux:view ${names}>${content}</zux:view>`, 'text/xml');
  warn.mockClear();
  Framework.init(level.WARNING);
  checkPage(content, new ZuxTag(null, page.documentElement, { next: 0 }));
  Framework.init(level.SEVERE);
  expect(warn.mock.calls).toEqual(text ? [[expect.stringMatching(text)]] : []);
});
