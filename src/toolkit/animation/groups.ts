import type { HyvContext } from '../context/context';
import { HyvPlayable } from './playable';
import { HyvTimer } from './timer';

type Member = HyvPlayable | null | undefined;

/** Playables that play as one. What is no playable in its list is passed over. */
abstract class PlayableGroup extends HyvPlayable {
  private readonly playables: Member[];
  /** Ends an empty group after the call that plays it. */
  private emptyEnd?: HyvTimer;
  private started = false;

  constructor(context: HyvContext, ...members: Member[] | [Member[]]) {
    super(context);
    this.playables = Array.isArray(members[0]) ? members[0] : (members as Member[]);
  }

  getPlayables(): Member[] {
    return this.playables;
  }

  protected getMembers(): HyvPlayable[] {
    return this.playables.filter((member) => member instanceof HyvPlayable);
  }

  override play(): void {
    const members = this.getMembers();
    if (members.length) {
      if (!this.started) {
        this.started = true;
        this.listen(members);
      }
      this.playMembers(members);
    } else {
      this.emptyEnd ??= new HyvTimer(this.Context, 0, this.DoEnd, this, 1);
      this.emptyEnd.start();
    }
  }

  /** Hears the members' ends; called once. */
  protected abstract listen(members: HyvPlayable[]): void;
  protected abstract playMembers(members: HyvPlayable[]): void;

  /** Whoever stops a group counts on its end within the stop, also when it is empty. */
  override stop(_jumpToEnd?: boolean): void {
    if (this.emptyEnd?.isRunning()) {
      this.emptyEnd.stop();
      this.DoEnd();
    }
  }
}

/** Plays its members together and ends with the last of them. */
export class HyvParallelPlayable extends PlayableGroup {
  private playing = 0;

  protected listen(members: HyvPlayable[]): void {
    for (const member of members) {
      HyvPlayable.appendOnEnd(member, this.OnPlayableEnd, this);
    }
  }

  protected playMembers(members: HyvPlayable[]): void {
    this.playing = members.length;
    for (const member of members) {
      member.play();
    }
  }

  protected OnPlayableEnd(): void {
    this.playing -= 1;
    if (this.playing < 1) {
      this.DoEnd();
    }
  }

  override stop(jumpToEnd?: boolean): void {
    super.stop();
    for (const member of this.getMembers()) {
      member.stop(jumpToEnd);
    }
  }

  override pause(): void {
    for (const member of this.getMembers()) {
      member.pause();
    }
  }
}

/** Plays its members one after another. Played again after its end, it repeats the last of them. */
export class HyvSequentialPlayable extends PlayableGroup {
  private index = 0;

  protected listen(members: HyvPlayable[]): void {
    members.forEach((member, i) => {
      const next = i < members.length - 1 ? this.DoSequenceStep : this.DoEnd;
      HyvPlayable.appendOnEnd(member, next, this);
    });
  }

  protected playMembers(members: HyvPlayable[]): void {
    members[this.index].play();
  }

  protected DoSequenceStep(): void {
    this.index += 1;
    this.playMembers(this.getMembers());
  }

  /** Each member that is stopped starts the next, which is stopped in its turn. */
  override stop(jumpToEnd?: boolean): void {
    super.stop();
    for (const member of this.getMembers().slice(this.index)) {
      member.stop(jumpToEnd);
    }
  }

  override pause(): void {
    this.getMembers()[this.index]?.pause();
  }
}
