import {
  flushAndAsk,
  getContextFreeExpression,
  isJavaAvailable,
  startBatchRequest,
  tokenSubsitution,
  VALUE_REF_PROPERTY,
  wasRefused,
} from '../../core';
import { Deferred } from '../../platform/dom';
import { askForIds, listIds } from '../drafts/records';
import { NO_ANSWER } from '../indicator/wait';
import type { ZuxTag } from '../tags/zux-tag';
import { listReadBy } from '../tree/data-change-index';
import type { VisitContext } from '../tree/visit-context';
import { findError } from '../util/el-values';
import { CONDITIONS, JUDGEMENTS } from '../validation/judgements';
import { type ActionRunner, type ComponentAction, findValidationGroup } from './component-action';
import {
  callListener,
  getListenerAttribute,
  getReactingTags,
  runPopupBehavior,
  whileCurrent,
} from './listeners';
import { LOCKS, listLocks } from './offers';
import { showStored, storeProperty } from './stored-properties';
import { writeInput } from './user-input';

/** Sends all that the event asks of the model as one request. A refusal doesn't fail the event. */
export const runAsBatch: ActionRunner = (action, context) => {
  const done = new Deferred<unknown>();
  askForIds();
  startBatchRequest();
  const popups: ZuxTag[] = [];
  const stored: string[] = [];
  let questions: string[] = [];
  let hasFailed = false;
  try {
    gatherRequests(action, context, popups, stored);
    questions = listQuestions(action);
  } catch (error) {
    // What was gathered before goes out all the same: the first of it is what the user has typed.
    hasFailed = true;
    qiv.vq.internal.zux.errorHandlerImpl(null, error);
  }
  const finish = (replies: unknown[], takeAnswer: () => void) => {
    takeAnswer();
    showStored(stored);
    const problems = replies.map(findError);
    // The value goes first.
    const problem = action.target ? problems[0] : problems.find(Boolean);
    if (hasFailed) {
      done.reject(problem);
      return;
    }
    // A popup whose listener has failed still holds what the user has typed for it.
    for (const tag of problems.some(Boolean) ? [] : popups) {
      whileCurrent(action, (node) => runPopupBehavior(node, tag));
    }
    done.resolve(problem);
  };
  const fail = () => done.resolve(isJavaAvailable() ? NO_ANSWER : undefined);
  flushAndAsk(questions, action.signal, finish, fail);
  return done;
};

/**
 * What the user does next may hang on what the model makes of this: whether he may, for whom, what he must fill in, and what
 * is held against the value. Told with the same answer, that costs no time.
 */
function listQuestions(action: ComponentAction): string[] {
  const { node, type } = action;
  const requests = qiv.vq.internal.batchRequest as { method: string }[];
  const hasCalled = requests.some(({ method }) => method === 'evaluateMethodExpression');
  const judgements = findValidationGroup(action) ? JUDGEMENTS : [];
  // A command may bring other records, and so may a method that hears of a value.
  const ids = hasCalled || type !== 'valueChange' ? listIds() : [];
  // A method may also bring what was refused before. Beside the page's own locks, those of the row count.
  const locks = listReadBy([...LOCKS, ...CONDITIONS]).filter((lock) => hasCalled || !wasRefused(lock));
  const rowLocks = hasCalled ? listLocks(node, type).map(({ expression }) => expression) : [];
  return [...judgements, ...ids, ...locks, ...rowLocks];
}

/** Notes the popup behaviours, whose turn comes when the model has answered, and where something is stored. */
function gatherRequests(
  action: ComponentAction,
  context: VisitContext,
  popups: ZuxTag[],
  stored: string[],
): void {
  writeInput(action);
  for (const tag of getReactingTags(action)) {
    if (tag.name === 'setPropertyListener') {
      stored.push(...setProperty(tag, context));
    } else if (tag.name === 'actionListener') {
      callListener(tag.getAttribute('binding'), action);
    } else {
      popups.push(tag);
    }
  }
  if (action.event) {
    callListener(getListenerAttribute(action), action);
  }
}

/**
 * The Java side reads the source by itself, so it gets both expressions in a form that it understands. Returns the target.
 */
function setProperty(tag: ZuxTag, { _map: rows }: VisitContext): string[] {
  const from = tag.getAttribute('from');
  const to = tag.getAttribute('to');
  if (from === undefined || to === undefined) {
    return [];
  }
  const rewrite = (text: string) => (rows ? tokenSubsitution(text, rows) : getContextFreeExpression(text));
  const name = rewrite(to);
  storeProperty({ name, value: rewrite(from), [VALUE_REF_PROPERTY]: true });
  return [name];
}
