const VERSION_1 = {
  animationDuration: 1000,
  animationOnDataChange: 'none',
  animationOnDisplay: 'none',
  visualEffects: 'auto',
};

const SKIN_VEMI = { ...VERSION_1, visualEffects: 'none' };

export const DefaultGaugeStyle = { VERSION_1, SKIN_VEMI };
