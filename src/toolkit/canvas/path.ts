import { HyvPathUtils, type HyvRectangle } from '../../toolkit';
import type { HyvContext } from '../context/context';
import type { PathCommands, PathPeer } from '../context/peers';
import type { Pen } from './displayable';
import { drawPath } from './outlines';
import { HyvCanvasShape } from './shape';

/** An outline that is painted closed. */
export class HyvCanvasPath extends HyvCanvasShape implements PathPeer {
  private __commands: PathCommands | null;

  constructor(context: HyvContext, commands?: string | PathCommands | null, id?: string | null) {
    super(context, id);
    this.__commands = Array.isArray(commands) ? commands : HyvPathUtils.createPathArray(commands);
  }

  getCmds(): string | null {
    return this.__commands && HyvPathUtils.getPathString(this.__commands);
  }

  setCmds(text?: string | null): void {
    this.__commands = HyvPathUtils.createPathArray(text);
  }

  getCommands(): PathCommands | null {
    return this.__commands;
  }

  setCommands(commands?: PathCommands | null): void {
    this.__commands = commands ?? null;
  }

  protected __Trace(pen: Pen): void {
    drawPath(pen, this.__commands ?? []);
    pen.closePath();
  }

  __GetOwnBox(): HyvRectangle {
    return HyvPathUtils.getDimensions(this.__commands);
  }
}
