/**
 * Looks up message texts by number; an unknown id gets a fixed placeholder.
 */
export const NO_FEATURE_ENTRY_POINT = 0;

export const messages: Record<number, string> = {
  [NO_FEATURE_ENTRY_POINT]: 'no feature entry point path found on URL',
};

export function getLocalizedText(id: number): string {
  return messages[id] ?? '<bad message ID>';
}
