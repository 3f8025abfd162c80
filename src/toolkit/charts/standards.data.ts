/** Maps have it too. */
export const legend = { position: 'auto' };
/** What a legend may take of the width or the height where its names would else be cut. */
export const LARGEST_LEGEND = 0.45;

/** What charts look like where nobody says more, whether a tag or an application's own script draws them. */
export const standardStyle = {
  chart: {
    emptyText: null,
    animationOnDataChange: 'none',
    animationOnDisplay: 'none',
    timeAxisType: 'disabled',
  },
  titleSeparator: { upperColor: '#74779A', lowerColor: '#FFFFFF', rendered: false },
  legend,
  styleDefaults: {
    colors: [
      '#003366',
      '#CC3300',
      '#666699',
      '#006666',
      '#FF9900',
      '#993366',
      '#99CC33',
      '#624390',
      '#669933',
      '#FFCC33',
      '#006699',
      '#EBEA79',
    ],
    seriesEffect: 'gradient',
    animationDuration: 1000,
    animationIndicators: 'all',
    animationUpColor: '#0099FF',
    animationDownColor: '#FF3300',
    lineWidth: 3,
    lineStyle: 'solid',
    markerDisplayed: false,
    markerColor: null,
    markerShape: 'auto',
    markerSize: 8,
    pieFeelerColor: '#BAC5D6',
    sliceLabel: { position: 'outside', textType: 'percent' },
  },
};
