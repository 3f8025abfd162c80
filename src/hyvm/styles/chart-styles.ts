/*
 * Holds two chart skins in the form that getStyle takes: VERSION_1 is the whole style, SKIN_VEMI
 * what is laid over it.
 */
import { standardStyle } from '../../toolkit/charts/standards.data';

/**
 * Without the inner spread, shapes would replace all the other styleDefaults.
 */
const VERSION_1 = {
  ...standardStyle,
  styleDefaults: {
    ...standardStyle.styleDefaults,
    shapes: ['circle', 'square', 'plus', 'diamond', 'triangleUp', 'triangleDown', 'human'],
  },
};

const SKIN_VEMI = {
  titleSeparator: standardStyle.titleSeparator,
  styleDefaults: {
    colors: (
      '#267db3 #68c182 #fad55c #ed6647 #8561c8 #6ddbdb ' + '#ffb54d #e371b2 #47bdef #a2bf39 #a75dba #f7f37b'
    ).split(' '),
    shapes: ['circle', 'square', 'diamond', 'plus', 'triangleUp', 'triangleDown', 'human'],
    seriesEffect: 'color',
  },
};

export const DefaultChartStyle = { VERSION_1, SKIN_VEMI };
