/*
 * Holds, for each namespace, which attributes and facets the tags of a page may have. `rules`
 * turns space-separated names into sets, the core tags are listed with it once as the module
 * loads, and other scripts can add a namespace. Readers get the table of a namespace by its URI
 * and then look up the local tag name in it.
 */
import { CORE_NAMESPACE } from './tag-names';

interface Rules {
  /**
   * Names that are in `COMMON` need not be repeated here, because the page check accepts an
   * attribute found in either set.
   */
  attributes: ReadonlySet<string>;
  facets: ReadonlySet<string>;
}

/**
 * Names are split at single spaces, so strings joined with + need a space at the seam. Without the
 * one after `auxiliaryOffset auxiliaryPopOut`, the last name would run into `auxiliaryScale` and
 * both would be reported as unknown. This constant has to stand above `pageLanguage`, which calls
 * it while the module loads.
 */
export const rules = (attributes: string, facets = ''): Rules => ({
  attributes: new Set(attributes.split(' ')),
  facets: new Set(facets.split(' ')),
});

/**
 * Put in front of a tag's own names: `${FIELD} inputType` gives `inputDate` seven attributes. A
 * name added here is accepted on every tag whose rules use it.
 */
const FIELD = 'label simple required showRequired value valueChangeListener';
const COMMAND = 'text action actionListener';

/** What every component takes, also the listeners for gestures that it may not make. */
export const COMMON: ReadonlySet<string> = new Set(
  (
    'id rendered visible styleClass inlineStyle shortDesc disabled readOnly tapHoldListener ' +
    'swipeLeftListener swipeRightListener swipeUpListener swipeDownListener'
  ).split(' '),
);

/** The core tags, with the attributes and facets that have an effect. */
export const pageLanguage: ReadonlyMap<string, Rules> = new Map(
  Object.entries({
    actionListener: rules('binding type'),
    carousel: rules(
      'value var fetchSize maxRows orientation displayItems controlArea auxiliaryOffset auxiliaryPopOut ' +
        'auxiliaryScale halign valign currentItemKey',
      'nodeStamp',
    ),
    carouselItem: rules('text'),
    cellFormat: rules('header columnSpan rowSpan halign valign width height'),
    closePopupBehavior: rules('popupId type'),
    commandButton: rules(`${COMMAND} icon iconPosition`),
    commandLink: rules(COMMAND),
    convertDateTime: rules('pattern type dateStyle timeStyle'),
    convertNumber: rules(
      'type integerOnly groupingUsed currencyCode currencySymbol ' +
        'maxFractionDigits maxIntegerDigits minFractionDigits minIntegerDigits',
    ),
    facet: rules('name'),
    goLink: rules('text url'),
    image: rules('source'),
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
    panelItem: rules('animation'),
    panelLabelAndMessage: rules('label simple required showRequired'),
    panelPage: rules('', 'header primary secondary footer'),
    panelSplitter: rules('selectedItem position navigatorTitle animation', 'navigator'),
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
    tableLayout: rules('borderWidth cellPadding cellSpacing halign layout summary width'),
    validationBehavior: rules('group'),
    validationGroup: rules(''),
    verbatim: rules(''),
    view: rules(''),
  }),
);

/** By namespace. What isn't in here isn't checked. */
const pageLanguages = new Map([[CORE_NAMESPACE, pageLanguage]]);

/** For scripts that bring tags of a namespace of their own. */
export function addPageLanguage(namespace: string, language: ReadonlyMap<string, Rules>): void {
  // Replaces the whole table of a namespace that is there already and merges nothing. Add it
  // before the pages that use it are checked, as each path is checked once.
  pageLanguages.set(namespace, language);
}

/**
 * Undefined means that the namespace has no rules at all. The page check then accepts a tag whose
 * parent is in the same namespace, which it doesn't do once a language is added.
 */
export function getPageLanguage(namespace: string): ReadonlyMap<string, Rules> | undefined {
  return pageLanguages.get(namespace);
}
