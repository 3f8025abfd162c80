import { HyvPathUtils, type HyvRectangle } from '../../../toolkit';
import type { PathCommands, PathPeer } from '../../context/peers';
import { HyvSvgShape } from './shape';

export class HyvSvgPath extends HyvSvgShape implements PathPeer {
  private __commands?: string | null;

  constructor(commands?: string | PathCommands | null, id?: string | null) {
    super(id, 'path');
    this.setCmds(Array.isArray(commands) ? HyvPathUtils.getPathString(commands) : commands);
  }

  getCmds(): string | null | undefined {
    return this.__commands;
  }

  /** An empty text leaves the outline that is drawn. */
  setCmds(commands?: string | null): void {
    this.__commands = commands;
    if (commands) {
      this.__element.setAttribute('d', commands);
    }
  }

  /** Lines end at the edges of their box, while curves needn't reach the points that bend them. */
  protected override __GetElemDimensions(): HyvRectangle | null {
    const isCurved = /[acqst]/i.test(this.__commands ?? '');
    const commands = isCurved ? null : HyvPathUtils.createPathArray(this.__commands);
    return commands ? HyvPathUtils.getDimensions(commands) : super.__GetElemDimensions();
  }
}
