import { make } from '../../platform/dom';
import { getTextValue, registerRenderers, type ZuxNode } from '../../runtime';
import { createSelectBooleanCheckbox, createSelectBooleanSwitch } from './boolean-selects';
import { takesInput, takesOne } from './editor';
import { createSelectManyCheckbox, createSelectOneButton, createSelectOneRadio } from './item-selects';
import { selectManyChoice } from './select-many-choice';
import { selectOneChoice } from './select-one-choice';

registerRenderers('zux', {
  selectBooleanCheckbox: { ...takesInput, create: createSelectBooleanCheckbox },
  selectBooleanSwitch: { ...takesInput, create: createSelectBooleanSwitch },
  selectOneButton: { ...takesOne, create: createSelectOneButton },
  selectOneRadio: { ...takesOne, create: createSelectOneRadio },
  selectManyCheckbox: { ...takesInput, create: createSelectManyCheckbox },
  selectOneChoice,
  selectManyChoice,
  // Selects show their items themselves; this is for one that stands alone.
  selectItem: (node: ZuxNode) =>
    make(
      'label',
      { for: getTextValue(node.getAttribute('value')) },
      getTextValue(node.getAttribute('label')),
    ),
});
