import dejaVu from 'dejavu-fonts-ttf/ttf/DejaVuSans.ttf?inline';
import { afterEach, expect, test } from 'vitest';
import {
  HyvArc,
  HyvCircle,
  HyvClipPath,
  HyvContainer,
  type HyvContext,
  HyvCSSStyle,
  HyvLine,
  HyvLinearGradientFill,
  HyvMarker,
  HyvMatrix,
  HyvObj,
  HyvOval,
  HyvPath,
  HyvPolygon,
  HyvPolyline,
  HyvRadialGradientFill,
  HyvRect,
  type HyvShape,
  HyvSolidFill,
  HyvSolidStroke,
  HyvStroke,
  HyvText,
  HyvTextArea,
} from '..';
import { HyvAxisInfo, HyvLinearScaleAxisValueFormatter } from '../axis';
import { HyvChart } from '../charts';
import { HyvLedGauge, HyvStatusMeterGauge } from '../charts/gauges';
import { HyvLegend } from '../charts/legend';
import { createDrawing } from '../svg/drawing.fixture';
import { createCanvasDrawing, paint } from './drawing.fixture';

const [WIDTH, HEIGHT] = [400, 300];
/** Edges differ by half a pixel and letters by their smoothing, which squares of this size even out. */
const SQUARE = 10;

afterEach(() => document.body.replaceChildren());

/** A bit of all that charts and gauges are made of. */
function drawScene(context: HyvContext): void {
  const add = <Shape extends HyvShape>(
    shape: Shape,
    fill?: string | null,
    stroke?: string,
    width = 2,
  ): Shape => {
    if (fill) {
      shape.setFill(new HyvSolidFill(fill));
    }
    if (stroke) {
      const outline = new HyvSolidStroke(stroke, 1, width);
      outline.setLineEnd(HyvStroke.BUTT);
      shape.setStroke(outline);
    }
    context.getStage().addChild(shape);
    return shape;
  };
  add(new HyvRect(context, 10, 10, 60, 50), '#267db3', '#000000');
  add(new HyvRect(context, 80, 10, 60, 50), '#80ff0000').setRx(15);
  const faded = add(new HyvRect(context, 150, 10, 60, 50));
  faded.setFill(new HyvLinearGradientFill(90, ['rebeccapurple', '#ffd700'], [1, 0.5]));
  add(new HyvCircle(context, 250, 35, 25)).setFill(new HyvRadialGradientFill(['white', 'darkgreen']));
  add(new HyvOval(context, 320, 35, 30, 15), 'rgba(0,128,0,0.5)', 'teal', 4);
  add(new HyvArc(context, 50, 110, 40, 30, 20, 110, 'PIE'), '#ed6647', '#333333');
  add(new HyvArc(context, 130, 110, 35, 35, 200, -250, 'CHORD'), '#8561c8');
  add(new HyvArc(context, 210, 110, 30, 30, 0, 180, 'OPEN'), null, '#68c182', 8);
  add(new HyvPath(context, 'M250 80l50 0q20 20 0 40h-30c-10 0 -20 -10 -20 -20z'), '#fad55c');
  add(new HyvPolygon(context, [330, 80, 380, 100, 340, 130]), '#1fb5ad', '#000000');
  add(new HyvPolyline(context, [10, 160, 60, 190, 110, 150, 160, 180]), null, '#a2bf39', 4);
  add(new HyvLine(context, 180, 170, 380, 170), null, '#c0392b', 4);
  const types = [HyvMarker.CIRCLE, HyvMarker.SQUARE, HyvMarker.DIAMOND, HyvMarker.TRIANGLE_UP];
  types.push(HyvMarker.TRIANGLE_DOWN, HyvMarker.PLUS, HyvMarker.HUMAN, HyvMarker.ROUNDED_RECTANGLE);
  for (const [i, type] of types.entries()) {
    add(new HyvMarker(context, type, 10 + 25 * i, 200, 20, 20), 'rgba(38,125,179,0.6)');
  }
  add(new HyvMarker(context, HyvMarker.CIRCLE, 210, 200, 20, 20), '#ed6647').setHollow();
  add(new HyvLine(context, 375, 210, 395, 210), null, '#c0392b', 4).setHollow();
  const style = new HyvCSSStyle('font-family: tahoma; font-size: 14px; color: #555555');
  const title = add(new HyvText(context, 'Quarterly revenue', 300, 205));
  title.setCSSStyle(style);
  title.alignMiddle();
  const wrapped = add(new HyvTextArea(context, 10, 235));
  wrapped.setCSSStyle(style);
  wrapped.setMaxWidth(90);
  wrapped.setText('Costs of the last year');
  const turned = new HyvContainer(context);
  turned.setMatrix(new HyvMatrix(context, 0.8, -0.6, 0.6, 0.8, 150, 250));
  const clip = new HyvClipPath('half');
  clip.addRect(150, 200, 40, 100);
  turned.setClipPath(clip);
  context.getStage().addChild(turned);
  const inner = new HyvRect(context, 0, 0, 50, 30);
  inner.setFill(new HyvSolidFill('navy'));
  inner.setAlpha(0.5);
  turned.addChild(inner);
}

/** The mean colours of all squares of a picture on white paper. */
function readSquares(picture: CanvasImageSource): number[][] {
  const paper = new OffscreenCanvas(WIDTH, HEIGHT).getContext('2d') as OffscreenCanvasRenderingContext2D;
  paper.fillStyle = 'white';
  paper.fillRect(0, 0, WIDTH, HEIGHT);
  paper.drawImage(picture, 0, 0);
  const squares: number[][] = [];
  for (let y = 0; y < HEIGHT; y += SQUARE) {
    for (let x = 0; x < WIDTH; x += SQUARE) {
      const { data } = paper.getImageData(x, y, SQUARE, SQUARE);
      const sums = [0, 0, 0];
      for (let i = 0; i < data.length; i += 1) {
        if (i % 4 < 3) {
          sums[i % 4] += data[i] / SQUARE ** 2;
        }
      }
      squares.push(sums);
    }
  }
  return squares;
}

async function photograph(root: Element): Promise<HTMLImageElement> {
  root.setAttribute('width', String(WIDTH));
  root.setAttribute('height', String(HEIGHT));
  // A picture sees no font of the page around it.
  const font = document.createElementNS(root.namespaceURI, 'style');
  font.textContent = `@font-face { font-family: tahoma; src: url(${dejaVu}) }`;
  root.prepend(font);
  const image = new Image();
  image.src = `data:image/svg+xml,${encodeURIComponent(new XMLSerializer().serializeToString(root))}`;
  await image.decode();
  return image;
}

function drawChart(context: HyvContext, type: string): void {
  const chart = HyvChart.newInstance(context, null, null, {
    chart: { type },
    legend: { position: 'bottom' },
    styleDefaults: { markerDisplayed: 'on' },
  });
  context.getStage().addChild(chart);
  const series = [
    { name: 'Revenue', data: [10, 30, 20] },
    { name: 'Costs', data: [15, 5, 25] },
    { name: 'Plan', data: [20, 20, 20] },
  ];
  chart.render({ groups: ['North', 'South', 'East'], series }, WIDTH, HEIGHT);
}

function drawGauge(context: HyvContext, type: typeof HyvLedGauge | typeof HyvStatusMeterGauge): void {
  const gauge = type.newInstance(context);
  context.getStage().addChild(gauge);
  gauge.render({ value: 60, thresholds: [{ maxValue: 33 }, { maxValue: 67 }, {}] }, 200, 100);
}

/** Texts are measured less high on a canvas, so that a chart gets some pixels more room between them. */
test.each<[string, (context: HyvContext) => void, limit: number]>([
  ['scene of shapes and texts', drawScene, 20],
  ['bar chart', (context) => drawChart(context, 'bar'), 100],
  ['line chart', (context) => drawChart(context, 'line'), 100],
  ['lamp', (context) => drawGauge(context, HyvLedGauge), 20],
  ['status meter', (context) => drawGauge(context, HyvStatusMeterGauge), 20],
])('a %s looks the same on a canvas as in SVG', async (_name, draw, limit) => {
  HyvObj.owner = { HyvLegend, HyvAxisInfo, HyvLinearScaleAxisValueFormatter };
  const drawing = createDrawing('svg', WIDTH, HEIGHT);
  draw(drawing);
  const expected = readSquares(await photograph(drawing.__getRoot()));
  const context = createCanvasDrawing(WIDTH, HEIGHT);
  draw(context);
  const different = readSquares(paint(context)).flatMap((square, i) => {
    const difference = Math.max(...square.map((channel, c) => Math.abs(channel - expected[i][c])));
    const place = `${(i * SQUARE) % WIDTH},${Math.floor((i * SQUARE) / WIDTH) * SQUARE}`;
    return difference > limit ? [`${place}: ${Math.round(difference)}`] : [];
  });
  expect(different).toEqual([]);
});
