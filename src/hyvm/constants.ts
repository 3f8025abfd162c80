export { CORE_NAMESPACE as ZUX_NAMESPACE } from '../runtime';
/**
 * Pages bind the hyvm prefix to this, letter for letter.
 */
export const HYVM_NAMESPACE = 'http://qiv.example/qiv/vq/zux/hyv';
