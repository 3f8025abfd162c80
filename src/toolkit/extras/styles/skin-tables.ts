/**
 * Holds the default look of the tags as CSS text. Shared fragments are put together into the table
 * at the end, which style-utils reads in two ways: as the list of keys for each tag, and as one
 * flat map from key to parsed style. Since that map is flat, a key has to be unique across the
 * tags, or the later one would replace the earlier. A null style keeps its key in the tag's list
 * but gives the flat map no entry. This fragment ends with a semicolon, so more declarations can
 * follow it directly.
 */
const font =
  'font-family:Tahoma, Verdana, Helvetica, sans-serif;font-weight:normal;font-size:11px;color:#333333;';
/**
 * Together with textByIcon this leaves 4 + 4 = 8 pixels between an icon and its text. It also
 * serves the leading text of a button.
 */
const icon = 'padding-right:4px';
const textByIcon = 'padding-left:4px';
/**
 * Has no semicolon at its end; the label cell therefore adds its own before text-align.
 */
const cell = 'padding:2px 5px 2px 5px';
/**
 * The order of the paddings matters. By the rules of CSS the short form replaces the top and
 * bottom values before it, and the left and right values after it win again, which gives 1, 6, 0
 * and 6 pixels from the top clockwise.
 */
const button = `${font}border-top:1px solid #95B6D4;border-right:1px solid #95B6D4;border-bottom:1px solid #92B3D1;border-left:1px solid #95B6D4;border-radius:3px;background-image:-moz-linear-gradient(top, #CCE2F6 0%, #B1D2F2 100%);text-decoration:none;white-space:nowrap;margin:0px;padding-top:1px;padding-bottom:3px;padding:1px 1px 0px 2px;padding-left:6px;padding-right:6px`;
/**
 * Changes borders and background. Radius, padding and white-space are missing, so it has to be
 * laid over the button style to give a whole button.
 */
const pressedButton = `${font}border-top:1px solid #648BAF;border-right:1px solid #789FC4;border-bottom:1px solid #789FC4;border-left:1px solid #789FC4;background-image:-moz-linear-gradient(top, #6AA1D5 0%, #ACCAE6 100%)`;
/**
 * Made like pressedButton, with the same parts left out; a property added to one usually belongs
 * in the other.
 */
const hoveredButton = `${font}border-top:1px solid #E2CB9B;border-right:1px solid #E2CB9B;border-bottom:1px solid #D4BB87;border-left:1px solid #E2CB9B;background-image:-moz-linear-gradient(top, #FFE4A8 0%, #FFD475 100%)`;
/**
 * Brings no font of its own. The four sides come after border-color and so win over it by CSS
 * order. Exported because style-utils also makes separate styles from it, so an edit here shows in
 * both places.
 */
export const disabledButton =
  'color:#6E7587;border-style:solid;border-width:1px;border-color:#9297A6;border-top:1px solid #D5D5D5;border-right:1px solid #D5D5D5;border-bottom:1px solid #D5D5D5;border-left:1px solid #D5D5D5;background-image:-moz-linear-gradient(top, #F4F4F4 0%, #E5E5E5 100%)';
/**
 * Ends without a semicolon, unlike font: whatever is added has to begin with one, as unbrokenLink
 * does.
 */
const link =
  'font-family:Tahoma, Verdana, Helvetica, sans-serif;font-weight:normal;font-size:11px;color:#003286;text-decoration:none';
/**
 * For links that can hold an image beside their text, where a line break would part the two.
 */
const unbrokenLink = `${link};white-space:nowrap`;
/**
 * Names just the property that differs, so colour and font have to come from the link style
 * beneath it.
 */
const hoveredLink = 'text-decoration:underline';
const activeLink = 'color:#72007C';
/**
 * Changes the colour and nothing else; used for the links that can hold an image. The decoration
 * stays as the link style sets it.
 */
export const disabledLink = 'color:#8E97AF';
/**
 * For links of text alone. It also takes away the underline and the pointing hand, so a disabled
 * link does not look as if it could be clicked.
 */
export const disabledPlainLink = 'text-decoration:none;cursor:default;color:#8E97AF';

/** The skin keys of each tag, by the tag's short name, with their styles; some have none. */
export const skins: Record<string, Record<string, string | null>> = {
  cb: {
    tovk_commandButton: button,
    'tovk_commandButton_icon-style': icon,
    'tovk_commandButton_text-by-icon-style': textByIcon,
    tovk_commandButton_active: pressedButton,
    tovk_commandButton_hover: hoveredButton,
    'tovk_commandButton.p_TOVKDisabled': disabledButton,
  },
  cil: {
    tovk_commandImageLink: unbrokenLink,
    tovk_commandImageLink_image: icon,
    tovk_commandImageLink_text: textByIcon,
    tovk_commandImageLink_active: activeLink,
    tovk_commandImageLink_hover: hoveredLink,
    'tovk_commandImageLink.p_TOVKDisabled': disabledLink,
  },
  cl: {
    tovk_commandLink: link,
    tovk_commandLink_active: activeLink,
    tovk_commandLink_hover: hoveredLink,
    'tovk_commandLink.p_TOVKDisabled': disabledPlainLink,
  },
  cmi: {
    tovk_commandMenuItem: '',
    'tovk_commandMenuItem_menu-item': 'padding:3px 6px',
    'tovk_commandMenuItem_menu-item-icon-style': icon,
    'tovk_commandMenuItem_menu-item-text': font,
    'tovk_commandMenuItem.p_TOVKHighlighted_menu-item-text': `${font}background-color:#FFE4A8`,
    'tovk_commandMenuItem.p_TOVKDisabled': null,
  },
  gb: {
    tovk_goButton: button,
    'tovk_goButton_icon-style': icon,
    'tovk_goButton_text-by-icon-style': textByIcon,
    tovk_goButton_active: pressedButton,
    tovk_goButton_hover: hoveredButton,
    'tovk_goButton.p_TOVKDisabled': disabledButton,
  },
  gl: {
    tovk_goLink: link,
    tovk_goLink_active: activeLink,
    tovk_goLink_hover: hoveredLink,
    'tovk_goLink.p_TOVKDisabled': disabledPlainLink,
  },
  i: {
    tovk_image: 'border:none',
  },
  m: {
    tovk_menu: '',
    'tovk_menu_bar-item': `${font}padding:3px 6px`,
    'tovk_menu_bar-item-icon-style': icon,
    'tovk_menu_bar-item-text': font,
    'tovk_menu_bar-item-open-icon-style':
      'background-repeat:no-repeat;height:7px;background-image:url(/ulvad/mirelo-v1/menu_l23_button_dropdown_ena.png);background-position:center bottom;width:9px;padding-left:3px;padding-right:3px',
    'tovk_menu_bar-item.p_TOVKDepressed': null,
    'tovk_menu_bar-item.p_TOVKHighlighted': null,
    'tovk_menu.p_TOVKDisabled': null,
  },
  pfl: {
    tovk_panelFormLayout: '',
    TOVKPanelFormLayoutContentCell: cell,
    'tovk_panelFormLayout_label-cell': `${cell};text-align:end`,
  },
  pgl: {
    tovk_panelGroupLayout: '',
  },
  plm: {
    tovk_panelLabelAndMessage: '',
    tovk_panelLabelAndMessage_label: `${font}text-align:end`,
    'tovk_panelLabelAndMessage_content-cell': null,
  },
  se: {
    tovk_separator: 'border-top:1px solid #C4CED7;margin:5px 0px',
  },
  lk: {
    tovk_link: unbrokenLink,
    tovk_link_image: icon,
    tovk_link_text: textByIcon,
    'tovk_link_image-hover': icon,
    'tovk_link_image-depressed': icon,
    tovk_link_active: activeLink,
    tovk_link_hover: hoveredLink,
    'tovk_link.p_TOVKDisabled': disabledLink,
  },
  bt: {
    tovk_button: button,
    tovk_button_image: icon,
    tovk_button_text: textByIcon,
    'tovk_button_image-hover': icon,
    'tovk_button_image-depressed': icon,
    tovk_button_link: unbrokenLink,
    'tovk_button_leading-text': icon,
    tovk_button_depressed: pressedButton,
    tovk_button_hover: hoveredButton,
    'tovk_button.p_TOVKDisabled': disabledButton,
  },
};
