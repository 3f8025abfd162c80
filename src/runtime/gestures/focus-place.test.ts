import { expect, it } from 'vitest';
import { userEvent } from 'vitest/browser';
import '../../components/common';
import '../../components/lists';
import '../../components/panels';
import '../../components/selects';
import { showPage } from '../../../test/show-page';
import { touch } from '../../../test/touch';
import { setVariable } from '../../core';

const focused = () => document.activeElement as HTMLElement;
const withText = (text: string) =>
  [...document.querySelectorAll<HTMLElement>('[tabindex="0"]')].find(
    (stop) => stop.textContent.trim() === text,
  )!;
const row = '<zux:listItem showLinkIcon="false"><zux:outputText value="#{job}"/></zux:listItem>';

it.each<[string, string, string, [string, unknown], string]>([
  [
    'is drawn anew with all around it',
    `<zux:panelGroupLayout layout="#{way}">
      <zux:commandButton text="Sort"/><zux:commandButton text="Save"/>
    </zux:panelGroupLayout>`,
    'Save',
    ['way', 'vertical'],
    'Save',
  ],
  [
    'gives way to another button',
    `<zux:panelGroupLayout>
      <zux:commandButton text="Back"/>
      <zux:commandButton text="Sort" rendered="#{!isOn}"/><zux:commandButton text="Done" rendered="#{isOn}"/>
    </zux:panelGroupLayout>`,
    'Sort',
    ['isOn', true],
    'Done',
  ],
  [
    'is one of a group that is sent anew',
    '<zux:selectOneRadio value="#{way}"><zux:selectItem label="Up" value="1"/><zux:selectItem label="Down" value="2"/></zux:selectOneRadio>',
    'Down',
    ['way', '2'],
    'Down',
  ],
  [
    'is a row that goes',
    `<zux:listView value="#{jobs}" var="job">${row}</zux:listView>`,
    'Pump',
    ['jobs', ['Boiler', 'Valve']],
    'Valve',
  ],
])('the user goes on where he is when that %s', (_case, tags, at, change, then) => {
  showPage(tags, { way: 'horizontal', isOn: false, jobs: ['Boiler', 'Pump', 'Valve'] });
  withText(at).focus();
  setVariable(...change);
  expect(focused().textContent.trim()).toBe(then);
});

it('goes back to what only waits to be drawn, unless the user has gone on', async () => {
  const tags = '<zux:commandButton text="One"/><zux:commandButton text="Two" rendered="#{isOn}"/>';
  showPage(`<zux:panelGroupLayout>${tags}<zux:inputText id="name"/></zux:panelGroupLayout>`, { isOn: true });
  const blink = async (between = async () => {}) => {
    withText('Two').focus();
    setVariable('isOn', false);
    await between();
    setVariable('isOn', true);
    return focused().textContent.trim();
  };
  expect(await blink()).toBe('Two');
  expect(await blink(() => userEvent.keyboard('{Shift>}{Tab}{/Shift}'))).toBe('One');
  // A finger's user gets no keyboard that he hasn't asked for.
  expect(await blink(async () => expect(focused().tagName).toBe('INPUT'))).toBe('Two');
  touch(document.body);
  expect(await blink(async () => expect(focused().tagName).toBe('DIV'))).toBe('Two');
});

it('calls the document what the page is called, also when its panel has come back', () => {
  const header = '<zux:facet name="header"><zux:outputText value="Pump"/></zux:facet>';
  showPage(`<zux:panelPage rendered="#{isOn}">${header}</zux:panelPage>`, { isOn: true });
  const titles = [false, true].map((isOn) => {
    setVariable('isOn', isOn);
    return document.title;
  });
  expect(titles).toEqual([expect.not.stringContaining('Pump'), 'Pump']);
});
