import { isFollowed } from '../../core/base';
import { getTextValue, type ZuxNode } from '../../runtime';

/**
 * The address a link leads to. There is none when it is empty, which would load the whole page anew, nor when
 * the model, not the page's author, wants to lead the user where data mustn't.
 */
export function linkUrl(node: ZuxNode, attribute: string): string | null {
  const url = getTextValue(node.getAttribute(attribute));
  return !url || (node.getTag().isAttributeElBound(attribute) && !isFollowed(url)) ? null : url;
}
