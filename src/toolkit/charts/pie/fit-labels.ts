import { LABEL_POS_INSIDE, LABEL_POS_NONE } from './label-codes';
import type { HyvPieChart } from './pie-chart';
import type { HyvPieSlice } from './pie-slice';
import { HyvSliceLabelLayout } from './slice-labels';

/** The sizes that a pie may take for its labels: smaller ones for those beside it, and one for those in its slices. */
const SIZES = [0.85, 0.7, 0.55, 0.45, 1.2];
/**
 * What the pie's size is worth, where a label is worth the share of its slice, a cut one half of that at most, and one
 * without its number a quarter. A small pie must not get much smaller for a few thin slices.
 */
const SIZE_WORTH = 0.25;

export function placeLabels(pie: HyvPieChart, layout = new HyvSliceLabelLayout(pie)): void {
  for (const slice of pie.__getSlices()) {
    slice.setSliceLabel(null);
    slice.setNoOutsideFeeler();
  }
  layout.layoutLabelsAndFeelers();
}

/** Places the labels, and gives a pie another size where they have too little room. */
export function fitToLabels(pie: HyvPieChart): void {
  const layout = new HyvSliceLabelLayout(pie);
  placeLabels(pie, layout);
  const position = pie.getPieInfo().getLabelPosition();
  let loss = getLoss(pie);
  if (position === LABEL_POS_INSIDE || position === LABEL_POS_NONE || loss === 0) {
    return;
  }
  const [rx, ry] = [pie.getRadiusX(), pie.getRadiusY()];
  const resize = (size: number) => {
    pie.setPosition(pie.getCenter(), rx * size, ry * size, pie.__getFrame());
    for (const slice of pie.__getSlices()) {
      slice._radiusX = rx * size;
      slice._radiusY = ry * size;
    }
    placeLabels(pie, layout);
  };
  let best = { size: 1, loss };
  let last = 1;
  for (const size of SIZES) {
    if (loss > 0) {
      resize(size);
      last = size;
      loss = getLoss(pie);
      const total = loss + (1 / size - 1) * SIZE_WORTH;
      best = total < best.loss ? { size, loss: total } : best;
    }
  }
  if (last !== best.size) {
    resize(best.size);
  }
}

function getLoss(pie: HyvPieChart): number {
  const getShare = (slice: HyvPieSlice) => {
    const label = slice.getSliceLabel();
    if (!label) {
      return 1;
    }
    const [shown, whole] = [label.getText() ?? '', slice.getSliceLabelString() ?? ''];
    const isNumberLost = /\d\D{0,4}$/.test(whole) && !label.getTextString().endsWith(whole.slice(-2));
    const cut = Math.max(isNumberLost ? 0.75 : 0.5, 1 - shown.length / whole.length);
    return slice.__isCut(label) ? cut : 0;
  };
  return pie
    .__getSlices()
    .reduce((loss, slice) => loss + (getShare(slice) * slice.getAngleExtent()) / 360, 0);
}
