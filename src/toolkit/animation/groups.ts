import type { HyvContext } from '../context/context';
import { HyvPlayable } from './playable';
import { HyvTimer } from './timer';

type Member = HyvPlayable | null | undefined;

/** Playables that play as one. What is no playable in its list is passed over. */
abstract class PlayableGroup extends HyvPlayable {
  private readonly __playables: Member[];
  /** Ends an empty group after the call that plays it. */
  private __emptyEnd?: HyvTimer;
  private __started = false;

  constructor(context: HyvContext, ...members: Member[] | [Member[]]) {
    super(context);
    this.__playables = Array.isArray(members[0]) ? members[0] : (members as Member[]);
  }

  getPlayables(): Member[] {
    return this.__playables;
  }

  protected __getMembers(): HyvPlayable[] {
    return this.__playables.filter((member) => member instanceof HyvPlayable);
  }

  override play(): void {
    const members = this.__getMembers();
    if (members.length) {
      if (!this.__started) {
        this.__started = true;
        this.__listen(members);
      }
      this.__playMembers(members);
    } else {
      this.__emptyEnd ??= new HyvTimer(this.Context, 0, this.DoEnd, this, 1);
      this.__emptyEnd.start();
    }
  }

  /** Hears the members' ends; called once. */
  protected abstract __listen(members: HyvPlayable[]): void;
  protected abstract __playMembers(members: HyvPlayable[]): void;

  /** Whoever stops a group counts on its end within the stop, also when it is empty. */
  override stop(_jumpToEnd?: boolean): void {
    if (this.__emptyEnd?.isRunning()) {
      this.__emptyEnd.stop();
      this.DoEnd();
    }
  }
}

/** Plays its members together and ends with the last of them. */
export class HyvParallelPlayable extends PlayableGroup {
  private __playing = 0;

  protected __listen(members: HyvPlayable[]): void {
    for (const member of members) {
      HyvPlayable.appendOnEnd(member, this.OnPlayableEnd, this);
    }
  }

  protected __playMembers(members: HyvPlayable[]): void {
    this.__playing = members.length;
    for (const member of members) {
      member.play();
    }
  }

  protected OnPlayableEnd(): void {
    this.__playing -= 1;
    if (this.__playing < 1) {
      this.DoEnd();
    }
  }

  override stop(jumpToEnd?: boolean): void {
    super.stop();
    for (const member of this.__getMembers()) {
      member.stop(jumpToEnd);
    }
  }

  override pause(): void {
    for (const member of this.__getMembers()) {
      member.pause();
    }
  }
}

/** Plays its members one after another. Played again after its end, it repeats the last of them. */
export class HyvSequentialPlayable extends PlayableGroup {
  private __index = 0;

  protected __listen(members: HyvPlayable[]): void {
    members.forEach((member, i) => {
      const next = i < members.length - 1 ? this.DoSequenceStep : this.DoEnd;
      HyvPlayable.appendOnEnd(member, next, this);
    });
  }

  protected __playMembers(members: HyvPlayable[]): void {
    members[this.__index].play();
  }

  protected DoSequenceStep(): void {
    this.__index += 1;
    this.__playMembers(this.__getMembers());
  }

  /** Each member that is stopped starts the next, which is stopped in its turn. */
  override stop(jumpToEnd?: boolean): void {
    super.stop();
    for (const member of this.__getMembers().slice(this.__index)) {
      member.stop(jumpToEnd);
    }
  }

  override pause(): void {
    this.__getMembers()[this.__index]?.pause();
  }
}
