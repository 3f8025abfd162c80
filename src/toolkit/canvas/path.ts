import { HyvPathUtils, type HyvRectangle } from '../../toolkit';
import type { PathCommands, PathPeer } from '../context/peers';
import type { Pen } from './displayable';
import { drawPath } from './outlines';
import { HyvCanvasShape } from './shape';

/** An outline that is painted closed. */
export class HyvCanvasPath extends HyvCanvasShape implements PathPeer {
  private commands: PathCommands | null;

  constructor(commands?: string | PathCommands | null, id?: string | null) {
    super(id);
    this.commands = Array.isArray(commands) ? commands : HyvPathUtils.createPathArray(commands);
  }

  getCmds(): string | null {
    return this.commands && HyvPathUtils.getPathString(this.commands);
  }

  setCmds(text?: string | null): void {
    this.commands = HyvPathUtils.createPathArray(text);
  }

  getCommands(): PathCommands | null {
    return this.commands;
  }

  setCommands(commands?: PathCommands | null): void {
    this.commands = commands ?? null;
  }

  protected Trace(pen: Pen): void {
    drawPath(pen, this.commands ?? []);
    pen.closePath();
  }

  protected GetOwnBox(): HyvRectangle {
    return HyvPathUtils.getDimensions(this.commands);
  }
}
