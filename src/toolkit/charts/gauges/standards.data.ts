/** What gauges do where nobody says more, whether a tag or an application's own script draws them. */
export const standardStyle = {
  animationDuration: 1000,
  animationOnDataChange: 'none',
  animationOnDisplay: 'none',
  visualEffects: 'auto',
};

/** Where the scale of a gauge ends. */
export const MAX_VALUE = 100;
