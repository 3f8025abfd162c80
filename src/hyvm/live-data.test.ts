/*
 * Feeds a bar chart and a thematic map 200 changes of their rows and checks that the SVG texts of
 * earlier drawings can be garbage collected. Each turn sends a data change event and then takes a
 * weak reference to every text that is in the component at that moment. After a forced collection,
 * the texts that are still reachable but no longer in the document are counted.
 */
import { expect, it } from 'vitest';
import { cdp } from 'vitest/browser';
import '.';
import '../components/common';
import '../toolkit';
import '../toolkit/svg';
import '../toolkit/axis';
import '../toolkit/charts/legend';
import '../toolkit/charts';
import '../toolkit/maps';
import { showPage } from '../../test/show-page';
import { processDataChangeEvent } from '../core';
import { useJava } from '../core/java.fixture';
import { byId } from '../platform/dom';
import { HyvBaseMapManager } from '../toolkit/maps';

useJava();
const CHART = `<hyvm:barChart id="it" value="#{rows}" var="row"><zux:facet name="dataStamp">
  <hyvm:dataItem group="#{row.id}" series="Jobs" value="#{row.jobs}"/></zux:facet></hyvm:barChart>`;
const MAP = `<hyvm:thematicMap id="it" basemap="land"><hyvm:areaLayer layer="parts">
  <hyvm:areaDataLayer id="areas" value="#{rows}" var="row"><hyvm:areaLocation name="#{row.id}">
    <hyvm:area><hyvm:attributeGroup id="jobs" type="color" value="#{row.jobs}"/></hyvm:area>
  </hyvm:areaLocation></hyvm:areaDataLayer>
</hyvm:areaLayer><hyvm:legend><hyvm:legendSection source="jobs"/></hyvm:legend></hyvm:thematicMap>`;

/**
 * Values run from 1 to 7: turn 0 gives 1 and 2, turn 6 gives 7 and 1. Two turns in a row never
 * give a row the same value, so each event brings a real change.
 */
const makeRows = (turn: number) => ['A', 'B'].map((id, i) => ({ id, jobs: 1 + ((turn + i) % 7) }));

it.each([
  ['chart', CHART],
  ['map', MAP],
])('a %s with live data keeps none of its former drawings', async (_kind, tags) => {
  const { WeakRef: Trace } = globalThis as unknown as {
    WeakRef: new (target: Element) => { deref(): Element | undefined };
  };
  const square = (x: number) => `M${x} 0h900v900h-900Z`;
  const names = { A: ['A', 'Area A'], B: ['B', 'Area B'] };
  const paths = { A: square(0), B: square(1000) };
  HyvBaseMapManager.registerBaseMapLayer('land', 'parts', names as never, paths, null, {} as never, 0);
  const namespaced = tags.replace(/<hyvm:\w+/, '$& xmlns:hyvm="http://qiv.example/qiv/vq/zux/hyv"');
  showPage(namespaced, { rows: makeRows(0) }).style.height = 'auto';
  const traces: InstanceType<typeof Trace>[] = [];
  for (let turn = 1; turn <= 200; turn++) {
    processDataChangeEvent({ variableChanges: { rows: makeRows(turn) } });
    traces.push(...[...byId('it')!.querySelectorAll('text')].map((text) => new Trace(text)));
  }
  // Without any texts the last check would pass without testing anything.
  expect(traces.length).toBeGreaterThan(200);
  await cdp().send('HeapProfiler.collectGarbage');
  const kept = new Set(traces.flatMap((trace) => trace.deref() ?? []));
  // Texts still in the document belong to the present drawing and may live. The limit leaves room
  // for a few stragglers, while one text kept per turn would come to about 200.
  expect([...kept].filter((text) => !text.isConnected).length).toBeLessThan(20);
});
