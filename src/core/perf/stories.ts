import { Framework, level } from '../base';
import { Performance } from './logger';
import { closeBlock, openBlock } from './timing';

const LABEL = 'user story';
const runningStories: string[] = [];

export function isEnabled(): boolean {
  return Performance.isLoggable(level.FINE);
}

export function start(name: string): void {
  if (isEnabled()) {
    runningStories.push(name);
    openBlock('START.STORY', LABEL, name);
  }
}

export function stop(): void {
  if (!isEnabled()) {
    return;
  }
  const name = runningStories.pop();
  if (name === undefined) {
    const message = 'attempting to stop an user story but there are no started stories.';
    Framework.logp(level.FINE, 'qiv.vq.internal.perf.story', 'stop', message);
    return;
  }
  closeBlock('STOP.STORY', LABEL, name);
}
