import { Framework, level } from '../../core/base';

export class HyvmException extends Error {
  override name = 'HyvmException';
}

/** Something that the drawing needs has no values yet; they bring the next drawing. */
export class NodeNotReadyToRenderException extends HyvmException {
  override name = 'NodeNotReadyToRenderException';

  constructor(message = 'Node not ready to render') {
    super(message);
  }
}

export function logError(className: string, method: string, error: unknown): void {
  if (error instanceof NodeNotReadyToRenderException) {
    Framework.logp(level.INFO, className, method, String(error));
  } else {
    const message = error instanceof Error ? error.message : String(error);
    Framework.logp(level.SEVERE, className, method, `Exception: ${message}`);
  }
}
