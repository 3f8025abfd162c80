import { afterEach, describe, expect, it, vi } from 'vitest';
import {
  HyvArc,
  HyvCircle,
  HyvContainer,
  HyvCSSStyle,
  HyvImage,
  HyvLine,
  HyvOval,
  HyvPath,
  HyvPolygon,
  HyvPolyline,
  HyvRect,
  type HyvShape,
  HyvSolidFill,
  HyvSolidStroke,
} from '../../../toolkit';
import { createDrawing } from '../drawing.fixture';
import { getPeer } from '../elements';

afterEach(() => document.body.replaceChildren());

const getElement = (shape: HyvShape) => getPeer(shape).getElem();

describe('shapes', () => {
  it('know the box that the web view measures', () => {
    const context = createDrawing();
    const shapes = [
      new HyvArc(context, 50, 50, 40, 20, 0, 90, 'PIE'),
      new HyvCircle(context, 10, 20, 5),
      new HyvOval(context, 10, 20, 5, 8),
      new HyvImage(context, null, 1, 2, 30, 40),
      new HyvLine(context, 30, 20, 10, 20),
      new HyvPath(context, 'M5 6L20 30Z'),
      new HyvPath(context, 'M5 6Q20 30 40 6'),
      new HyvPolygon(context, [0, 0, 10, 0, 10, 15]),
      new HyvPolyline(context, [3, 4, 10, 0, 10, 15]),
      new HyvRect(context, 1, 2, 3, 4),
    ];
    for (const shape of shapes) {
      context.getStage().addChild(shape);
      const { x, y, width, height } = getElement(shape).getBBox();
      expect(shape.getDimensions(), getElement(shape).outerHTML).toMatchObject({ x, y, w: width, h: height });
      shape.setStroke(new HyvSolidStroke('red', 1, 2));
      const withStroke = { x: x - 1, y: y - 1, w: width + 2, h: height + 2 };
      expect(shape.getDimensionsWithStroke()).toMatchObject(withStroke);
    }
    const group = new HyvContainer(context);
    expect(group.getDimensions()).toBeNull();
  });

  it('turn a hollow form on and off', () => {
    const context = createDrawing();
    const rect = new HyvRect(context, 0, 0, 9, 9);
    const fill = new HyvSolidFill('#ff0000', 0.5);
    rect.setFill(fill);
    context.getStage().addChild(rect);
    const look = () =>
      ['fill', 'fill-opacity', 'stroke', 'stroke-opacity'].map((name) => getElement(rect).getAttribute(name));
    rect.setHollow();
    expect([rect.isHollow(), ...look()]).toEqual([true, '#ffffff', '0.001', '#ff0000', '0.5']);
    rect.setHollow();
    expect([rect.isHollow(), ...look()]).toEqual([false, '#ff0000', '0.5', null, null]);
    expect([rect.getFill(), rect.getStroke()]).toEqual([fill, undefined]);
  });
});

describe('a line', () => {
  it('turns into a square that stays where the line was moved, and answers fingers like it', () => {
    const context = createDrawing();
    const line = new HyvLine(context, 10, 20, 30, 20);
    line.setStroke(new HyvSolidStroke('red', 1, 2));
    context.getStage().addChild(line);
    line.setTranslateX(5);
    line.setCursor('pointer');
    let clicks = 0;
    line.addEventListener('click', () => clicks++);
    for (const [name, box] of [
      ['rect', { x: 10, y: 10, w: 20, h: 20 }],
      ['line', { x: 10, y: 20, w: 20, h: 0 }],
    ] as const) {
      line.setHollow();
      const element = getElement(line);
      expect(element.localName).toBe(name);
      expect(['transform', 'cursor'].map((it) => element.getAttribute(it))).toEqual([
        'matrix(1,0,0,1,5,0)',
        'pointer',
      ]);
      expect(line.getDimensions()).toMatchObject(box);
      element.dispatchEvent(new MouseEvent('click'));
    }
    expect(clicks).toBe(2);
  });
});

describe('an arc', () => {
  it('is closed as asked, and never quite a full turn', () => {
    const context = createDrawing();
    const arc = new HyvArc(context, 100, 100, 50, undefined, 0, 90, 'PIE');
    expect(getElement(arc).getAttribute('d')).toMatch(/^M 150 100 A 50,50 0 0,0 100(\.\d+)?,50 L 100,100 z$/);
    arc.setClosure('CHORD');
    expect(getElement(arc).getAttribute('d')).toMatch(/,50 z$/);
    const kept = [360, -360, 359.9999999999, 720, Number.NaN].map((extent) => {
      arc.setAngleExtent(extent);
      return arc.getAngleExtent();
    });
    expect(kept).toEqual([359.99, -359.99, 359.99, 359.99, 0]);
    expect(new HyvArc(context, 0, 0, 9, 9, 0, 90, null as never).getClosure()).toBe('OPEN');
  });

  it('loses its fill with each change while it is open, and shows one that is set after that', () => {
    const arc = new HyvArc(createDrawing(), 0, 0, 9, 9, 0, 90);
    arc.setFill(new HyvSolidFill('red'));
    expect(getElement(arc).getAttribute('fill')).not.toBe('none');
    arc.setAngleExtent(100);
    expect(getElement(arc).getAttribute('fill')).toBe('none');
  });
});

describe('a rectangle', () => {
  it('takes colours, border and corners from a style', () => {
    const context = createDrawing();
    const rect = new HyvRect(context, 0, 0, 9, 9);
    context.getStage().addChild(rect);
    rect.setCSSStyle(
      new HyvCSSStyle(
        'background-color: transparent; border-color: red; border-width: 2px; border-radius: 4px / 2px',
      ),
    );
    expect(getComputedStyle(getElement(rect)).fill).toMatch(/, 0\)$/);
    expect(getElement(rect).getAttribute('stroke-width')).toBe('2px');
    expect([rect.getRx(), rect.getRy()]).toEqual([4, 2]);
  });
});

describe('an image', () => {
  it('takes the size of its picture once that is there, and asks again after a failure', async () => {
    const svg = (size: number) =>
      `data:image/svg+xml,<svg xmlns="http://www.w3.org/2000/svg" width="${size}" height="${size}"/>`;
    const context = createDrawing();
    const image = new HyvImage(context, svg(7));
    expect(image.loadImage()).toBeNull();
    await expect.poll(() => image.loadImage()).toMatchObject({ w: 7, h: 7 });

    const requests = vi.spyOn(HTMLImageElement.prototype, 'src', 'set');
    const missing = new HyvImage(context, 'data:image/png,none');
    missing.loadImage();
    missing.loadImage();
    expect(requests).toHaveBeenCalledTimes(1);
    await expect
      .poll(() => {
        missing.loadImage();
        return requests.mock.calls.length;
      })
      .toBe(2);
    requests.mockRestore();
  });
});
