/*
 * Ties the basic tags to their renderers and passes on the helpers that other groups of tags
 * share. Importing it is enough to make the tags known, which is why tests import it without
 * taking a name from it.
 */
import './publish';

import { agent, arrangeChildren, registerRenderers, withUpkeep } from '../../runtime';
import { commandButton } from './command-button';
import { createCommandLink } from './command-link';
import { scrollByDrag } from './drag-scroll';
import { createGoLink } from './go-link';
import { createImage } from './image';
import { inputText } from './input-text';
import { outputText } from './output-text';
import { createSpacer } from './spacer';
import { createVerbatim } from './verbatim';
import { createView } from './view';

export { getArrowStep } from './arrow-step';
export { claimDrag } from './claim-drag';
export { raiseAction, runCommand } from './command-action';
export { commitChange } from './commit-value';
export { createField, type Field, labelIdOf } from './field';
export {
  bindTrigger,
  closePicker,
  closePickerOf,
  describeTrigger,
  openPicker,
  type PickerField,
} from './open-picker';
export { keepState, readState } from './view-state';

// A renderer may be a plain function or an object: `createCommandLink` only creates, while
// `commandButton` also has an `init`.
registerRenderers('zux', {
  view: withUpkeep(createView, { arrange: arrangeChildren }),
  spacer: createSpacer,
  verbatim: createVerbatim,
  goLink: createGoLink,
  outputText,
  inputText,
  image: createImage,
  commandLink: createCommandLink,
  commandButton,
});

// Decided once, when the module loads; a later change of the agent has no effect here.
if (agent.subtype === 'Generic') scrollByDrag();
