import { Logger, level } from '../base';

/** Timing is on while this logger takes FINE; at FINER come the checks, at FINEST the traces. */
export const Performance: Logger = qiv.vq.log.Performance ?? new Logger('vantrel.qivvq.performance');
Performance.init(level.FINE, '[%LEVEL% - %LOGGER% - %CLASS% - %METHOD%] %MESSAGE%');
