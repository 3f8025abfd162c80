import {
  type HyvContainer,
  type HyvCSSStyle,
  type HyvEventManager,
  HyvSimpleObjPeer,
  HyvText,
} from '../../toolkit';

/** Adds a text that fits into its room; nothing when not even its start does. */
export function createText(
  eventManager: HyvEventManager,
  container: HyvContainer,
  content: string,
  style: HyvCSSStyle | null,
  x: number,
  y: number,
  width: number,
  height: number,
): HyvText | null {
  const text = new HyvText(container.getContext(), content, x, y);
  text.setCSSStyle(style);
  if (!fitText(eventManager, container, text, width, height)) {
    return null;
  }
  container.addChild(text);
  return text;
}

/** Shortens a text to its room. A finger on what is left of it shows the whole. */
export function fitText(
  eventManager: HyvEventManager,
  container: HyvContainer,
  text: HyvText,
  width: number,
  height: number,
): boolean {
  const whole = text.getTextString();
  const isFitting = text.truncateToSpace(container, width, height) !== null;
  if (isFitting && text.isTruncated()) {
    eventManager.associate(text, new HyvSimpleObjPeer(whole));
  }
  return isFitting;
}
