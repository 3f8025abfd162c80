/** Names of the special fields in objects exchanged with the Java side. */
export const KEY_PROPERTY = '.key';
/** True on an object that stands for a null value. */
export const NULL_FLAG_PROPERTY = '.null';
/** The Java class name of an object. */
export const TYPE_PROPERTY = '.type';
/** Present on a value that must not be cached in the web view. */
export const TRANSIENT_FLAG_PROPERTY = '.transient';
export const EXCEPTION_FLAG_PROPERTY = '.exception';
/** Present on a name-value pair whose value is an expression for the Java side to evaluate. */
export const VALUE_REF_PROPERTY = '.valueref';
export const WEAK_REFERENCE_PROPERTY = '.weakref';
/** Marks the placeholder result of a request that waits in a batch. */
export const DEFERRED_PROPERTY = '.deferred';
