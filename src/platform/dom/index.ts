export { all, Deferred, type Result, resultOf } from './deferred';
export { getData, setData } from './element-data';
export { byId, type ElementLike, ElementSet, elementOf, findPart } from './element-set';
export { type DragData, type EventOf, raise } from './events';
export { listen } from './listen';
export { make } from './make';
export { timeToMove, transitionsOver } from './transitions';
export { isDone, outcomeOf, replyTo, run, type Work } from './work';
