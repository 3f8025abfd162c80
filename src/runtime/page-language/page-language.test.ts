import { expect, it, vi } from 'vitest';
import { listReadAttributes } from '../../../test/read-attributes';
import { serveFiles } from '../../../test/served-files';
import { Framework, level } from '../../core/base';
import { loadTestLocales } from '../../platform/formatting/locales.fixture';
import '..';
import { loadXmlFile } from '../tags/page-file';
import { checkPage } from './check-page';
import { pageLanguage } from './tags';

import.meta.glob('../../components/*/index.ts', { eager: true });

/** What the author of a page with this content is told. */
function check(content: string): string[] {
  serveFiles({
    'js/zux-resources.json': JSON.stringify({ 'urn:x': { map: {} } }),
    'page.zux': `<zux:view xmlns:zux="http://qiv.example/qiv/vq/zux">${content}</zux:view>`,
  });
  const log = vi.spyOn(console, 'warn').mockImplementation(() => {});
  Framework.init(level.WARNING);
  loadXmlFile(
    'page.zux',
    false,
    (root) => {
      checkPage(content, root);
      checkPage(content, root);
    },
    expect.unreachable,
  );
  Framework.init(level.SEVERE);
  const lines = log.mock.calls.map(([line]) => String(line).replace(/^.* - /, ''));
  log.mockRestore();
  return lines;
}

it.each([
  ['<zux:outputTxt/>', '<zux:outputTxt>: There is no tag of this name.'],
  ['<zux:outputText vlaue="a"/>', '<zux:outputText>: There is no attribute "vlaue".'],
  ['<zux:outputText visible="false"/>', '<zux:outputText>: There is no attribute "visible".'],
  [
    '<zux:panelPage><zux:facet name="header" rendered="#{a}"/></zux:panelPage>',
    '<zux:facet>: There is no attribute "rendered".',
  ],
  ['<zux:listItem disabled="true"/>', '<zux:listItem>: There is no attribute "disabled".'],
  [
    '<zux:convertNumber type="curency"/>',
    '<zux:convertNumber>: "type" doesn\'t know "curency", but number, percent, currency.',
  ],
  ['<zux:inputText required="ture"/>', /"required" doesn't know "ture", but true, false/],
  ['<zux:panelSplitter position="end"/>', /"position" doesn't know "end", but a width such as 30%/],
  ['<zux:outputText value="Dr #{vet..name}"/>', /A name is missing behind a dot in #\{vet\.\.name\}/],
  [
    '<zux:iterator value="#{a}" var="b"><zux:commandLink actionListener="#{b.more}" action="#{a.b}"/></zux:iterator>',
    /#\{b\.more\} can't be called, .* Copy the row's id with a <zux:setPropertyListener>/,
  ],
  ['<zux:carousel><zux:carouselItem/></zux:carousel>', /does nothing outside the facet "nodeStamp"/],
  [
    '<zux:panelPage><zux:facet name="heder"/></zux:panelPage>',
    '<zux:facet>: <zux:panelPage> has no facet "heder".',
  ],
  [
    '<zux:commandLink><zux:closePopupBehavior popupId="p"/></zux:commandLink>',
    '<zux:closePopupBehavior>: There is no popup "p" on the page.',
  ],
  [
    '<zux:inputText><zux:actionListener/></zux:inputText>',
    '<zux:actionListener>: <zux:inputText> has no event "action", but valueChange.',
  ],
  ['<zux:image><zux:setPropertyListener type="tapHold"/></zux:image>', /image> has no event "tapHold"\.$/],
  ['<zux:image><zux:setPropertyListener type="tap"/></zux:image>', /"type" doesn't know "tap", but action/],
  ['<zux:listView value="#{a}"><zux:spacer/></zux:listView>', /shows no rows without a <zux:listItem>/],
  ['<zux:validationBehavior group="g"/>', /no group "g" on the page, so nothing is checked/],
  [
    '<spacer xmlns="http://qiv.example/qiv/vq/zux"><spacer/></spacer>',
    '<spacer>: Tags of "http://qiv.example/qiv/vq/zux" need the prefix "zux".',
  ],
  ['<z:spacer xmlns:z="urn:zux"/>', '<z:spacer>: There is no tag of this name in the namespace "urn:zux".'],
])('the author of a page is told once of %s', (content, text) => {
  expect(check(content)).toEqual([expect.stringMatching(text)]);
});

it('the author of a page is told of nothing else', () => {
  const content = `<zux:popup id="p" xml:lang="en" autoDismiss="true"/>
    <zux:validationGroup id="g"><zux:panelPage><zux:inputText visible="false"/></zux:panelPage></zux:validationGroup>
    <zux:commandLink text="a" action="b"><zux:validationBehavior group="g"/>
      <zux:showPopupBehavior popupId="p"/><zux:showPopupBehavior popupId="#{p}" align="#{p}" type="swipeEnd"/></zux:commandLink>
    <zux:panelSplitter position="40%"/><zux:outputText value="#{a.b + '..'} 1. #{a[1].b ? 1.5 : 2}"/>
    <zux:verbatim><b class="c"/></zux:verbatim><m:map xmlns:m="urn:x" size="1"><m:axis/>
      <zux:facet name="rows"><m:point/></zux:facet><zux:actionListener type="shelfPick"/></m:map>`;
  expect(check(content)).toEqual([]);
});

/** All tags, written as plainly as they can be. */
const EVERYTHING = `<zux:panelPage>
  <zux:facet name="header"><zux:commandButton icon="a.png"/><zux:commandLink/><zux:goLink/><zux:image/></zux:facet>
  <zux:panelFormLayout><zux:panelLabelAndMessage/><zux:inputDate/><zux:inputNumberSlider/><zux:inputText/>
    <zux:selectBooleanCheckbox/><zux:selectBooleanSwitch/><zux:selectManyCheckbox/><zux:selectManyChoice/>
    <zux:selectOneButton><zux:selectItem/></zux:selectOneButton><zux:selectOneChoice/>
    <zux:selectOneRadio><zux:selectItems value="#{rows}"/></zux:selectOneRadio></zux:panelFormLayout>
  <zux:outputText value="1"><zux:convertNumber/></zux:outputText>
  <zux:outputText value="2026-01-01"><zux:convertDateTime/></zux:outputText>
  <zux:listView value="#{rows}" var="row" dividerAttribute="name" editMode="true"><zux:listItem/></zux:listView>
  <zux:carousel value="#{rows}" var="row"><zux:facet name="nodeStamp"><zux:carouselItem/></zux:facet></zux:carousel>
  <zux:iterator value="#{rows}" var="row"><zux:spacer/></zux:iterator><zux:panelGroupLayout layout="horizontal"/>
  <zux:panelSplitter><zux:facet name="navigator"><zux:spacer/></zux:facet><zux:panelItem/></zux:panelSplitter>
  <zux:tableLayout><zux:rowLayout><zux:cellFormat/></zux:rowLayout></zux:tableLayout>
</zux:panelPage>`;

it('the author of a page is told of no attribute that a component reads', async () => {
  await loadTestLocales();
  const unknown = listReadAttributes(EVERYTHING, [{ name: 'a' }]).filter((text) => {
    const [tag, attribute] = text.split(' ');
    return !pageLanguage.get(tag)?.attributes.has(attribute);
  });
  expect(unknown).toEqual([]);
});
