import { getTextValue, type ZuxNode } from '../../runtime';

const CODE_SCHEMES = ['javascript:', 'vbscript:', 'data:'];

/**
 * The address a link leads to. There is none when it is empty, which would load the whole page anew, nor when
 * the model, not the page's author, wants to run code there.
 */
export function linkUrl(node: ZuxNode, attribute: string): string | null {
  const url = getTextValue(node.getAttribute(attribute));
  return !url || (node.getTag().isAttributeElBound(attribute) && runsCode(url)) ? null : url;
}

/** Whether following the address would run what it holds. */
function runsCode(url: string): boolean {
  try {
    return CODE_SCHEMES.includes(new URL(url, document.baseURI).protocol);
  } catch {
    return false;
  }
}
