import { addOperation, HyvObj } from '../../toolkit';

/** Names a group of operations, for outside functions to build on. */
function contract(...operations: string[]): typeof HyvObj {
  const type = class extends HyvObj {};
  for (const operation of operations) {
    addOperation(type, operation, () => null);
  }
  return type;
}

export const HyvLogicalObject = contract('getDisplayables');
export const HyvTooltipSource = contract('getTooltip', 'getDatatip', 'getDatatipColor');
export const HyvSelectable = contract(
  'isSelectable',
  'isSelected',
  'setSelected',
  'showHoverEffect',
  'hideHoverEffect',
);
export const HyvKeyboardNavigable = contract(
  'getNextNavigable',
  'getKeyboardBoundingBox',
  'showKeyboardFocusEffect',
  'hideKeyboardFocusEffect',
  'isShowingKeyboardFocusEffect',
  'getContextMenuLocation',
);
export const HyvComponentKeyboardHandler = contract('handleKeyboardEvent', 'hideKeyboardFocusEffect');
export const HyvCategoricalObject = contract('getCategories');
export const HyvContextMenuSource = contract('getContextMenuId', 'getContextMenuLocation');
export const HyvPopupSource = contract('getId', 'getShowPopupBehaviors');
export const HyvZOrderManager = contract(
  'bringToFrontOfSelection',
  'pushToBackOfSelection',
  'setNumFrontObjs',
);
export const HyvAutomationContainer = contract('dispatchTestEvent');
