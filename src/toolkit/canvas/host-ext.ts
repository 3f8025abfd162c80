import { HyvSvgHostExt } from '../svg';

/** The page that hosts a drawing is the same, whatever that is painted with. */
export class HyvCanvasHostExt extends HyvSvgHostExt {}
