const titleSeparator = { upperColor: '#74779A', lowerColor: '#FFFFFF', rendered: false };

const VERSION_1 = {
  chart: {
    emptyText: null,
    animationOnDataChange: 'none',
    animationOnDisplay: 'none',
    timeAxisType: 'disabled',
  },
  titleSeparator,
  legend: { position: 'auto' },
  styleDefaults: {
    colors: (
      '#003366 #CC3300 #666699 #006666 #FF9900 #993366 ' + '#99CC33 #624390 #669933 #FFCC33 #006699 #EBEA79'
    ).split(' '),
    shapes: ['circle', 'square', 'plus', 'diamond', 'triangleUp', 'triangleDown', 'human'],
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

const SKIN_VEMI = {
  titleSeparator,
  styleDefaults: {
    colors: (
      '#267db3 #68c182 #fad55c #ed6647 #8561c8 #6ddbdb ' + '#ffb54d #e371b2 #47bdef #a2bf39 #a75dba #f7f37b'
    ).split(' '),
    shapes: ['circle', 'square', 'diamond', 'plus', 'triangleUp', 'triangleDown', 'human'],
    seriesEffect: 'color',
  },
};

export const DefaultChartStyle = { VERSION_1, SKIN_VEMI };
