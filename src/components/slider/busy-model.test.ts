import { expect, it } from 'vitest';
import '../../css/core.css';
import '../../css/slider.css';
import { showPage } from '../../../test/show-page';
import { send, touch } from '../../../test/touch';
import { processDataChangeEvent } from '../../core';
import { pairs, useJava } from '../../core/java.fixture';
import { byId } from '../../platform/dom';
import '../common';
import '.';

const calls = useJava();

it('stays under the finger when the model answers whether a command may go on, which then goes first', () => {
  const button = (id: string) =>
    `<zux:commandButton id="${id}" actionListener="#{job.${id}}" disabled="#{job.isLocked}"/>`;
  const slider = '<zux:inputNumberSlider id="it" inlineStyle="width: 228px" value="#{job.n}"/>';
  showPage(button('save') + button('send') + slider, { job: { n: 40, isLocked: false } });
  qiv.vq.environment.profile = { dtMode: false, mockData: false, useBatchProcessing: true };
  touch(byId('save')!);
  calls.shift()!.succeed([[]]);
  touch(byId('send')!);
  processDataChangeEvent({ variableChanges: { 'job.n': 10 } });

  const knob = byId('it::valveBg')!;
  const { left } = byId('it::slider')!.getBoundingClientRect();
  send(knob, 'touchstart', [left + 80, 9]);
  send(knob, 'touchmove', [left + 100, 9]);
  calls.shift()!.succeed(pairs({ '#{job.isLocked}': false }));
  expect([knob.isConnected, calls]).toEqual([true, []]);
  send(knob, 'touchmove', [left + 120, 9]);
  send(knob, 'touchend', [left + 120, 9]);
  const sent = [calls.shift()!];
  sent[0].succeed([[]]);
  sent.push(...calls);
  expect(sent.map(({ params }) => /job.send|"value":\d+/.exec(JSON.stringify(params))?.[0])).toEqual([
    'job.send',
    '"value":60',
  ]);
  calls.shift()!.succeed([[]]);
});
