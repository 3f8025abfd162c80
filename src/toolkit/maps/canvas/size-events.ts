import { eventOf } from '../../../toolkit';

/** Ask the host to give a component more room, or what it had before. */
export class HyvMaximizeSizeEvent extends eventOf('hyvMaximizeSize', 'isZoomToFit')<[zoomToFit?: boolean]> {}

export class HyvRestoreSizeEvent extends eventOf('hyvRestoreSize', 'isZoomToFit')<[zoomToFit?: boolean]> {}
