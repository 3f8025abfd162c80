import { HyvRectangle } from '../geometry/values';

const head =
  'M38.05,0.4q7.04,0 12.02,4.98q4.98,4.98 4.98,12.02q0,7.04 -4.98,12.02q-4.98,4.98 -12.02,4.98q-7.04,0 -12.02,-4.98q-4.98,-4.98 -4.98,-12.02q0,-7.04 4.98,-12.02q4.98,-4.98 12.02,-4.98z';
/** From the left shoulder over the right arm and the legs to the left arm. */
const body = [
  'M16.5,38l43.1,0q16,0 16,16',
  'l0,54q0,6.5 -6.5,6.5q-6.5,0 -6.5,-6.5l0,-46l-3,0',
  'l0,126.9q0,10 -10,10q-10,0 -10,-10l0,-70l-3.1,0',
  'l0,70q0,10 -10,10q-10,0 -10,-10l0,-126.9l-3,0',
  'l0,46q0,6.5 -6.5,6.5q-6.5,0 -6.5,-6.5l0,-54q0,-16 16,-16z',
].join('');

/** A person who stands and faces the viewer. */
export const HUMAN_CMDS = head + body;

/** The figure's box. The web view couldn't measure it in a panel that is still closed. */
export const HUMAN_BOX = new HyvRectangle(0.5, 0.4, 75.1, 198.5);
