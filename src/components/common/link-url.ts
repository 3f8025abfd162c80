import { isFollowed, warnOnce } from '../../core/base';
import { getTextValue, type ZuxNode } from '../../runtime';

/** Written in front of a value, the name of another app keeps the link with that app. */
const OTHER_APP = /^(?!https?:|file:|blob:|data:|javascript:|vbscript:)[a-z][\w+.-]*:/i;

/**
 * The address a link leads to. There is none when it is empty, which would load the whole page anew, nor when
 * the model, not the page's author, wants to lead the user where data mustn't.
 */
export function linkUrl(node: ZuxNode, attribute: string): string | null {
  const url = getTextValue(node.getAttribute(attribute));
  const tag = node.getTag();
  const written = tag.getAttribute(attribute) ?? '';
  if (!url || !tag.isAttributeElBound(attribute) || OTHER_APP.test(written) || isFollowed(url)) {
    return url || null;
  }
  warnOnce('zux', 'goLink', `${written} leads nowhere: values open no features, files or scripts.`);
  return null;
}
