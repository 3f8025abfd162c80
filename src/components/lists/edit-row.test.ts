import { expect, it } from 'vitest';
import { showPage } from '../../../test/show-page';
import { useJava } from '../../core/java.fixture';
import { getData } from '../../platform/dom';
import { processZuxEvent, ValueChangeEvent } from '../../runtime';
import '../common';
import '.';

const calls = useJava();

it.each([
  ['listView', (field: string) => `<zux:listItem>${field}</zux:listItem>`],
  ['iterator', (field: string) => field],
])('writes what is typed in a row of a plain list to where the Java side has it (%s)', (tag, wrap) => {
  const field = wrap('<zux:inputText id="name" value="#{row.name}"/>');
  const page = showPage(`<zux:${tag} value="#{team.people}" var="row">${field}</zux:${tag}>`, {
    team: { people: [{ name: 'Ann' }, { name: 'Ben' }] },
  });
  qiv.vq.environment.profile = { dtMode: false, mockData: false, useBatchProcessing: true };
  const [, second] = page.querySelectorAll('.zux-inputText');
  const node = getData(second, 'zuxNode')!;
  processZuxEvent(node, 'valueChange', 'value', 'Bea', new ValueChangeEvent('Ben', 'Bea'));
  expect(calls[0].params[1]).toMatchObject([
    { params: [[{ name: '#{team.people["1"].name}', value: 'Bea' }]] },
  ]);
  calls[0].succeed([]);
});
