import { HyvPathUtils, type HyvRectangle } from '../../../toolkit';
import type { PathCommands, PathPeer } from '../../context/peers';
import { HyvSvgShape } from './shape';

export class HyvSvgPath extends HyvSvgShape implements PathPeer {
  private commands?: string | null;

  constructor(commands?: string | PathCommands | null, id?: string | null) {
    super(id, 'path');
    this.setCmds(Array.isArray(commands) ? HyvPathUtils.getPathString(commands) : commands);
  }

  getCmds(): string | null | undefined {
    return this.commands;
  }

  /** An empty text leaves the outline that is drawn. */
  setCmds(commands?: string | null): void {
    this.commands = commands;
    if (commands) {
      this.element.setAttribute('d', commands);
    }
  }

  /** Lines end at the edges of their box, while curves needn't reach the points that bend them. */
  protected override GetElemDimensions(): HyvRectangle | null {
    const isCurved = /[acqst]/i.test(this.commands ?? '');
    const commands = isCurved ? null : HyvPathUtils.createPathArray(this.commands);
    return commands ? HyvPathUtils.getDimensions(commands) : super.GetElemDimensions();
  }
}
