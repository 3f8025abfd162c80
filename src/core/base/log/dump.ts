/** The dump of an object, once the EL engine has brought the dump; any other value as it is. */
export function getStringifedIfNeeded(value: unknown): unknown {
  return typeof value === 'object' && qiv.vq.util.stringify ? qiv.vq.util.stringify(value) : value;
}
