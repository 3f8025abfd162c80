/**
 * The words that an attribute knows, by its name or, where tags differ, by "tag.attribute". One that isn't in here takes
 * any text.
 */
export type ValueTable = Readonly<Record<string, string | undefined>>;

const FLAG = 'true false 1 0';
/** What listeners and behaviours react to. */
export const EVENT =
  'action valueChange selection move tapHold swipeStart swipeEnd swipeLeft swipeRight swipeUp swipeDown';
const ALIGNMENT = 'start center end';
const DATE_STYLE = 'short medium long full default';
const SLIDE = 'slideUp slideDown slideStart slideEnd slideLeft slideRight none';
const PANEL_MOVE = `${SLIDE} flipUp flipDown flipStart flipEnd flipLeft flipRight`;

/** In place of words: what a style sheet takes as a width. */
export const WIDTH = 'a width such as 30%';

/** What tags of all namespaces have in common. */
export const commonValues: ValueTable = { disabled: FLAG, readOnly: FLAG, rendered: FLAG, visible: FLAG };

export const coreValues: ValueTable = {
  align: 'after before overlapTop overlapBottom',
  autoDismiss: FLAG,
  auxiliaryPopOut: 'off hover',
  collapsibleDividers: FLAG,
  controlArea: 'full small compact none',
  dateStyle: DATE_STYLE,
  displayItems: 'circular oneByOne',
  editMode: FLAG,
  fieldHalign: ALIGNMENT,
  groupingUsed: FLAG,
  halign: ALIGNMENT,
  iconPosition: 'leading trailing',
  integerOnly: FLAG,
  labelPosition: `${ALIGNMENT} topStart topCenter topEnd`,
  orientation: 'horizontal vertical',
  required: FLAG,
  secret: FLAG,
  showDividerCount: FLAG,
  showLinkIcon: FLAG,
  showRequired: FLAG,
  simple: FLAG,
  timeStyle: DATE_STYLE,
  valign: 'top middle bottom',
  'actionListener.type': EVENT,
  'closePopupBehavior.type': EVENT,
  'convertDateTime.type': 'date time both',
  'convertNumber.type': 'number percent currency',
  'inputDate.inputType': 'date time datetime',
  'inputText.inputType': 'text number email url tel',
  'panelGroupLayout.layout': 'vertical horizontal wrap',
  'panelItem.animation': PANEL_MOVE,
  'panelSplitter.animation': PANEL_MOVE,
  'panelSplitter.position': WIDTH,
  'popup.animation': SLIDE,
  'selectOneButton.layout': 'horizontal vertical',
  'setPropertyListener.type': EVENT,
  'showPopupBehavior.type': EVENT,
  'tableLayout.layout': 'fixed weighted',
};
