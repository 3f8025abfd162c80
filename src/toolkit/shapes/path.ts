/*
 * Keeps an outline in two forms, text and list, and turns one into the other only when asked. A
 * setter must drop or replace both cached forms, or a getter would return the earlier outline.
 */
import type { HyvContext } from '../context/context';
import type { PathArguments, PathCommands, PathPeer } from '../context/peers';
import { createPathArray, getPathString } from '../geometry/path-utils';
import { HyvShape } from './shape';

/** An outline of lines and curves, as a command text or as the list of its commands and numbers. */
export class HyvPath extends HyvShape {
  declare protected __impl: PathPeer;
  private __text?: string | null;
  private __list?: PathCommands | null;

  constructor(context: HyvContext, ...shape: PathArguments) {
    super(context, context.getImplFactory().newPath(...shape));
  }

  getCmds(): string | null | undefined {
    this.__text ??= this.__impl.getCmds();
    return this.__text;
  }

  setCmds(text?: string | null): void {
    this.__impl.setCmds(text);
    this.__text = text;
    this.__list = undefined;
  }

  getCommands(): PathCommands | null {
    if (this.__impl.getCommands) {
      return this.__impl.getCommands();
    }
    // Parsed once and kept until the next setter call; the same array is returned each time.
    this.__list ??= createPathArray(this.getCmds());
    return this.__list;
  }

  setCommands(list?: PathCommands | null): void {
    if (this.__impl.setCommands) {
      this.__impl.setCommands(list);
      this.__text = undefined;
    } else {
      // A missing list is passed on as it is, not turned into text.
      this.setCmds(list && getPathString(list));
    }
    // Must come last, since setCmds clears the list.
    this.__list = list;
  }
}
