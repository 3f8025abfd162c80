/*
 * Measures how much processor time two chart libraries need to draw a chart and to give it new
 * values. Each turn opens a fresh page per library and sends it every kind of chart through the
 * page's `drawing` object, first in unmeasured warm-up rounds and then in timed ones. The times
 * gather in one table by row and library, and only its medians leave the function.
 */
import type { OpenPeer } from './lists';
import { Meter, run, Table } from './measure';
import type { ChartInput } from './peers/drawing';

const PEERS = ['toolkit', 'echarts'];
const TURNS = 3;
const ROUNDS = 9;
const WARM_UPS = 8;

function makeChart(type: ChartInput['type'], series: number, length: number, shift: number): ChartInput {
  // A sine wave from 10 to 90. The series number and the shift only move its phase, so another
  // shift gives other values with the same size and range.
  const getValue = (s: number, i: number) => Math.round(50 + 40 * Math.sin(i / 30 + s + shift));
  return {
    type,
    groups: Array.from({ length }, (_, i) => `Group ${i + 1}`),
    series: Array.from({ length: series }, (_, s) => ({
      name: `Series ${s + 1}`,
      data: Array.from({ length }, (_, i) => getValue(s, i)),
    })),
  };
}

const CHARTS: Record<string, (shift: number) => ChartInput> = {
  '1,000 bars': (shift) => makeChart('bar', 1, 1000, shift),
  'three lines of 1,000 points': (shift) => makeChart('line', 3, 1000, shift),
  'a stacked area': (shift) => makeChart('area', 4, 100, shift),
};

/** Chart -> library -> milliseconds. The libraries take turns, each time in a fresh page. */
export async function measureCharts(openPeer: OpenPeer): Promise<Map<string, Map<string, number>>> {
  const times = new Table();
  for (let turn = 0; turn < TURNS; turn++) {
    for (const peer of PEERS) {
      const page = await openPeer(peer);
      const meter = await Meter.on(page);
      for (const [name, make] of Object.entries(CHARTS)) {
        // Rounds -8 to -1 only warm up and 0 to 8 are timed, so three turns leave 27 times per row
        // and library. The round is also the shift: round 2 draws with 2 and changes with 2.5, so
        // a change never gets the values just drawn.
        for (let round = -WARM_UPS; round < ROUNDS; round++) {
          for (const [row, step, input] of [
            [name, 'draw', make(round)],
            [`${name}, new data`, 'change', make(round + 0.5)],
          ] as const) {
            if (round < 0) {
              await run(page, `drawing.${step}(argument)`, input);
            } else {
              times.add(row, peer, await meter.time(`drawing.${step}(argument)`, input));
            }
          }
        }
        const texts = await page.evaluate(() => document.getElementById('chart')?.textContent);
        if (!texts?.includes('Series 1') || !texts.includes('Group 1')) {
          throw new Error(`${peer} hasn't drawn ${name}: ${texts}`);
        }
      }
      await page.context().close();
    }
  }
  return times.medians();
}
