import type { HyvContext } from '../context/context';
import type { PathArguments, PathCommands, PathPeer } from '../context/peers';
import { createPathArray, getPathString } from '../geometry/path-utils';
import { HyvShape } from './shape';

/** An outline of lines and curves, as a command text or as the list of its commands and numbers. */
export class HyvPath extends HyvShape {
  declare protected impl: PathPeer;
  private text?: string | null;
  private list?: PathCommands | null;

  constructor(context: HyvContext, ...shape: PathArguments) {
    super(context, context.getImplFactory().newPath(...shape));
  }

  getCmds(): string | null | undefined {
    this.text ??= this.impl.getCmds();
    return this.text;
  }

  setCmds(text?: string | null): void {
    this.impl.setCmds(text);
    this.text = text;
    this.list = undefined;
  }

  getCommands(): PathCommands | null {
    if (this.impl.getCommands) {
      return this.impl.getCommands();
    }
    this.list ??= createPathArray(this.getCmds());
    return this.list;
  }

  setCommands(list?: PathCommands | null): void {
    if (this.impl.setCommands) {
      this.impl.setCommands(list);
      this.text = undefined;
    } else {
      this.setCmds(list && getPathString(list));
    }
    this.list = list;
  }
}
