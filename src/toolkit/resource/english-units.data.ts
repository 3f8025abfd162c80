/** What stands behind numbers that are written short. */
export const HYV_SCALING_THOUSAND = 'K';
export const HYV_SCALING_MILLION = 'M';
export const HYV_SCALING_QUADRILLION = 'Q';
export const HYV_SCALING_TRILLION = 'T';
export const HYV_SCALING_BILLION = 'B';
