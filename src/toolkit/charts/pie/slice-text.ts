import { readConverter, writeNumber } from '../../../toolkit';
import {
  LABEL_POS_NONE,
  LABEL_TYPE_CUSTOM,
  LABEL_TYPE_PERCENT,
  LABEL_TYPE_TEXT,
  LABEL_TYPE_TEXT_PERCENT,
  LABEL_TYPE_TEXT_VALUE,
  LABEL_TYPE_UNSPEC,
  LABEL_TYPE_VALUE,
} from './label-codes';
import type { HyvPieChart } from './pie-chart';
import type { HyvPieInfo } from './pie-info';
import type { HyvPieSlice } from './pie-slice';

export function computeTotal(pie: HyvPieChart): number {
  return pie
    .__getSlices()
    .reduce((total, slice) => total + Math.max(slice.getSliceInfo().getValue() ?? 0, 0), 0);
}

/** The part of the pie that a slice takes, from 0 to 1. */
export function getShare(value: number | undefined, total: number): number {
  return total ? Math.abs(value ?? 0) / total : 0;
}

export function generateSliceLabelString(slice: HyvPieSlice): string | null {
  const pie = slice.getPieChart();
  const pieInfo = pie.getPieInfo();
  const info = slice.getSliceInfo();
  const text = info.getText();
  if (pieInfo.getLabelPosition() === LABEL_POS_NONE) {
    return null;
  }
  const value = info.getValue();
  const writePercent = () => formatPercent(pieInfo, getShare(value, computeTotal(pie)));
  const writeValue = () => (value === undefined ? '' : (format(pieInfo, value) ?? writeNumber(value)));
  switch (pieInfo.getLabelType()) {
    case LABEL_TYPE_UNSPEC:
    case LABEL_TYPE_PERCENT:
      return writePercent();
    case LABEL_TYPE_VALUE:
      return writeValue();
    case LABEL_TYPE_TEXT:
      return text ?? '';
    case LABEL_TYPE_TEXT_PERCENT:
      return `${text ?? ''}, ${writePercent()}`;
    case LABEL_TYPE_TEXT_VALUE:
      return `${text ?? ''}, ${writeValue()}`;
    case LABEL_TYPE_CUSTOM:
      return text || '?';
  }
}

/** Five characters tell the percentage; the decimals before the cut hide that 29 of 100 is reckoned as 28.99…9. */
function formatPercent(info: HyvPieInfo, share: number): string {
  return format(info, share) ?? `${(share * 100).toFixed(10).slice(0, 5)}%`;
}

function format(info: HyvPieInfo, value: number): string | null {
  const converter = readConverter(info.getConverter());
  if (converter) {
    return converter.getAsString(value);
  }
  try {
    return info.getValueFormat()?.getFormattedValue(value) ?? null;
  } catch {
    return null;
  }
}
