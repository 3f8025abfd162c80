export interface Rules {
  attributes: ReadonlySet<string>;
  facets: ReadonlySet<string>;
  /** The facet outside which the tag does nothing. */
  home?: string;
}

export const rules = (attributes: string, facets = '', home?: string): Rules => ({
  attributes: new Set(attributes.split(' ')),
  facets: new Set(facets.split(' ')),
  home,
});

const FIELD = 'label simple required showRequired readOnly disabled value valueChangeListener';
const COMMAND = 'text action actionListener disabled';

/** What every component takes, also the listeners for gestures that it may not make. */
export const COMMON: ReadonlySet<string> = new Set(
  (
    'id rendered styleClass inlineStyle tapHoldListener ' +
    'swipeLeftListener swipeRightListener swipeUpListener swipeDownListener'
  ).split(' '),
);

/** Core tags that act or hold without being drawn: they do so whatever their `rendered` says. */
export const UNDRAWN: ReadonlySet<string> = new Set(
  (
    'actionListener closePopupBehavior convertDateTime convertNumber facet loadBundle setPropertyListener ' +
    'showPopupBehavior validationBehavior'
  ).split(' '),
);

/** The core tags, with the attributes and facets that have an effect. */
export const pageLanguage: ReadonlyMap<string, Rules> = new Map(
  Object.entries({
    actionListener: rules('binding type'),
    carousel: rules(
      'value var fetchSize maxRows orientation displayItems controlArea auxiliaryOffset auxiliaryPopOut ' +
        'auxiliaryScale halign valign currentItemKey disabled shortDesc',
      'nodeStamp',
    ),
    carouselItem: rules('text shortDesc', '', 'nodeStamp'),
    cellFormat: rules('header columnSpan rowSpan halign valign width height shortDesc'),
    closePopupBehavior: rules('popupId type'),
    commandButton: rules(`${COMMAND} icon iconPosition shortDesc`),
    commandLink: rules(`${COMMAND} readOnly shortDesc`),
    convertDateTime: rules('pattern type dateStyle timeStyle'),
    convertNumber: rules(
      'type integerOnly groupingUsed currencyCode currencySymbol ' +
        'maxFractionDigits maxIntegerDigits minFractionDigits minIntegerDigits',
    ),
    facet: rules('name'),
    goLink: rules('text url disabled shortDesc'),
    image: rules('source shortDesc'),
    inputDate: rules(`${FIELD} inputType`),
    inputNumberSlider: rules(`${FIELD} minimum maximum stepSize`),
    inputText: rules(`${FIELD} name hintText inputType maximumLength rows secret`),
    iterator: rules('value var'),
    listItem: rules('action actionListener showLinkIcon'),
    listView: rules(
      'value var fetchSize maxRows editMode selectionListener moveListener ' +
        'dividerAttribute dividerMode collapsibleDividers collapsedDividers showDividerCount',
      'header footer',
    ),
    loadBundle: rules('basename var'),
    outputText: rules('value truncateAt'),
    panelFormLayout: rules('labelPosition labelWidth fieldHalign fieldWidth'),
    panelGroupLayout: rules('layout halign valign'),
    panelItem: rules('animation shortDesc'),
    panelLabelAndMessage: rules('label simple required showRequired disabled'),
    panelPage: rules('', 'header primary secondary footer'),
    panelSplitter: rules('selectedItem position navigatorTitle animation shortDesc', 'navigator'),
    popup: rules('autoDismiss animation'),
    rowLayout: rules(''),
    selectBooleanCheckbox: rules(`${FIELD} text`),
    selectBooleanSwitch: rules(`${FIELD} onLabel offLabel`),
    selectItem: rules('label value'),
    selectItems: rules('value'),
    selectManyCheckbox: rules(FIELD),
    selectManyChoice: rules(FIELD),
    selectOneButton: rules(`${FIELD} layout`),
    selectOneChoice: rules(FIELD),
    selectOneRadio: rules(FIELD),
    setPropertyListener: rules('from to type'),
    showPopupBehavior: rules('popupId type align alignId'),
    spacer: rules('width height'),
    tableLayout: rules('borderWidth cellPadding cellSpacing halign layout summary width shortDesc'),
    validationBehavior: rules('group disabled'),
    validationGroup: rules(''),
    verbatim: rules(''),
    view: rules(''),
  }),
);
