import type { HyvContainer, HyvLine, HyvRectangle } from '../../../toolkit';
import type { HyvChart as Chart } from '../chart';

export function renderGridLines(chart: Chart, container: HyvContainer, plot: HyvRectangle): void {
  const axes = [chart.xAxis, chart.yAxis, chart.y2Axis].filter((axis) => axis !== null);
  for (const axis of axes) {
    _positionGridLines(container, plot, axis.getGridLines(chart.getContext()), axis.isHorizontal());
  }
  for (const axis of axes) {
    _positionAxisLine(container, plot, axis.getAxisLine(chart.getContext()), axis.getPosition());
  }
}

/** An axis knows where its lines cross it; here they get their length. */
export function _positionGridLines(
  container: HyvContainer,
  { x, y, w, h }: HyvRectangle,
  lines: HyvLine[],
  horizontalAxis: boolean,
): void {
  for (const line of lines) {
    if (horizontalAxis) {
      line.setY1(y);
      line.setY2(y + h);
    } else {
      line.setX1(x);
      line.setX2(x + w);
    }
    container.addChild(line);
  }
}

export function _positionAxisLine(
  container: HyvContainer,
  { x, y, w, h }: HyvRectangle,
  line: HyvLine | null,
  position: string | null,
): void {
  if (line) {
    line.setX1(position === 'right' ? x + w : x);
    line.setX2(position === 'left' ? x : x + w);
    line.setY1(position === 'bottom' ? y + h : y);
    line.setY2(position === 'top' ? y : y + h);
    container.addChild(line);
  }
}
