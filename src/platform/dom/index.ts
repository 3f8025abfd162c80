export { all, Deferred, type Result, type ResultState, resultOf } from './deferred';
export { type ElementData, getData, setData } from './element-data';
export { byId, type ElementLike, ElementSet, elementOf } from './element-set';
export { type DragData, type DragType, type EventOf, raise } from './events';
export { listen } from './listen';
export { make } from './make';
export { transitionsOver } from './transitions';
