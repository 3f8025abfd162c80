export interface LegendItem {
  /** The series or category that the item stands for; only items with one answer taps. */
  id?: string | number | null;
  text?: string | null;
  color?: string | null;
  markerColor?: string | null;
  shape?: string | null;
  markerShape?: string | null;
  lineStyle?: string | null;
  pattern?: string | null;
  borderColor?: string | null;
  visibility?: string | null;
}

/** One without a list of items is a heading over its own sections. */
export interface LegendSection {
  title?: string | null;
  items?: LegendItem[] | null;
  sections?: LegendSection[] | null;
}

export interface LegendData {
  title?: string | null;
  sections?: LegendSection[] | null;
}

export interface LegendOptions {
  position: string | null;
  orientation?: string | null;
  backgroundColor: string | null;
  borderColor: string | null;
  textStyle: string;
  titleStyle: string;
  titleHalign: string;
  sectionTitleStyle?: string | null;
  sectionTitleHalign?: string | null;
  hideAndShowBehavior: string;
  rolloverBehavior: string;
  scrolling: string;
  layout: {
    gapRatio: number;
    outerGapWidth: number;
    outerGapHeight: number;
    titleGap: number;
    markerSize: number;
    markerGap: number;
    rowGap: number;
    columnGap: number;
    sectionGap: number;
  };
  /** The legend is only being measured. */
  isLayout: boolean;
}
