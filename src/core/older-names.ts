/** Operations that pages also reach as `qiv.el.*`. */
export const olderValues = [
  'addVariable',
  'getValue',
  'removeVariable',
  'setLocalValue',
  'setValue',
  'setVariable',
] as const;

/** Operations that pages also reach as `qiv.*`. */
export const olderOperations = [
  'addDataChangeListeners',
  'getContextId',
  'getContextInstanceId',
  'getContextPageDef',
  'invokeMethod',
  'invokeSecurityMethod',
  'processDataChangeEvent',
  'removeContextInstance',
  'removeDataChangeListeners',
  'resetContext',
  'setContext',
  'setContextInstance',
] as const;

export type Forwarder = (...args: unknown[]) => void;
export type OlderValues = Record<(typeof olderValues)[number], Forwarder>;
export type OlderOperations = Record<(typeof olderOperations)[number], Forwarder>;
