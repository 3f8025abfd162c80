/** The skin keys of each tag, by the tag's short name; some have no style. */
export const tagSkinKeys: [tag: string, keys: string[]][] = [
  [
    'cb',
    [
      'tovk_commandButton',
      'tovk_commandButton_icon-style',
      'tovk_commandButton_text-by-icon-style',
      'tovk_commandButton_active',
      'tovk_commandButton_hover',
      'tovk_commandButton.p_TOVKDisabled',
    ],
  ],
  [
    'cil',
    [
      'tovk_commandImageLink',
      'tovk_commandImageLink_image',
      'tovk_commandImageLink_text',
      'tovk_commandImageLink_active',
      'tovk_commandImageLink_hover',
      'tovk_commandImageLink.p_TOVKDisabled',
    ],
  ],
  [
    'cl',
    [
      'tovk_commandLink',
      'tovk_commandLink_active',
      'tovk_commandLink_hover',
      'tovk_commandLink.p_TOVKDisabled',
    ],
  ],
  [
    'cmi',
    [
      'tovk_commandMenuItem',
      'tovk_commandMenuItem_menu-item',
      'tovk_commandMenuItem_menu-item-icon-style',
      'tovk_commandMenuItem_menu-item-text',
      'tovk_commandMenuItem.p_TOVKHighlighted_menu-item-text',
      'tovk_commandMenuItem.p_TOVKDisabled',
    ],
  ],
  [
    'gb',
    [
      'tovk_goButton',
      'tovk_goButton_icon-style',
      'tovk_goButton_text-by-icon-style',
      'tovk_goButton_active',
      'tovk_goButton_hover',
      'tovk_goButton.p_TOVKDisabled',
    ],
  ],
  ['gl', ['tovk_goLink', 'tovk_goLink_active', 'tovk_goLink_hover', 'tovk_goLink.p_TOVKDisabled']],
  ['i', ['tovk_image']],
  [
    'm',
    [
      'tovk_menu',
      'tovk_menu_bar-item',
      'tovk_menu_bar-item-icon-style',
      'tovk_menu_bar-item-text',
      'tovk_menu_bar-item-open-icon-style',
      'tovk_menu_bar-item.p_TOVKDepressed',
      'tovk_menu_bar-item.p_TOVKHighlighted',
      'tovk_menu.p_TOVKDisabled',
    ],
  ],
  ['pfl', ['tovk_panelFormLayout', 'TOVKPanelFormLayoutContentCell', 'tovk_panelFormLayout_label-cell']],
  ['pgl', ['tovk_panelGroupLayout']],
  [
    'plm',
    [
      'tovk_panelLabelAndMessage',
      'tovk_panelLabelAndMessage_label',
      'tovk_panelLabelAndMessage_content-cell',
    ],
  ],
  ['se', ['tovk_separator']],
  [
    'lk',
    [
      'tovk_link',
      'tovk_link_image',
      'tovk_link_text',
      'tovk_link_image-hover',
      'tovk_link_image-depressed',
      'tovk_link_active',
      'tovk_link_hover',
      'tovk_link.p_TOVKDisabled',
    ],
  ],
  [
    'bt',
    [
      'tovk_button',
      'tovk_button_image',
      'tovk_button_text',
      'tovk_button_image-hover',
      'tovk_button_image-depressed',
      'tovk_button_link',
      'tovk_button_leading-text',
      'tovk_button_depressed',
      'tovk_button_hover',
      'tovk_button.p_TOVKDisabled',
    ],
  ],
];

const font =
  'font-family:Tahoma, Verdana, Helvetica, sans-serif;font-weight:normal;font-size:11px;color:#333333;';
const icon = 'padding-right:4px';
const textByIcon = 'padding-left:4px';
const cell = 'padding:2px 5px 2px 5px';
const button = `${font}border-top:1px solid #95B6D4;border-right:1px solid #95B6D4;border-bottom:1px solid #92B3D1;border-left:1px solid #95B6D4;border-radius:3px;background-image:-moz-linear-gradient(top, #CCE2F6 0%, #B1D2F2 100%);text-decoration:none;white-space:nowrap;margin:0px;padding-top:1px;padding-bottom:3px;padding:1px 1px 0px 2px;padding-left:6px;padding-right:6px`;
const pressedButton = `${font}border-top:1px solid #648BAF;border-right:1px solid #789FC4;border-bottom:1px solid #789FC4;border-left:1px solid #789FC4;background-image:-moz-linear-gradient(top, #6AA1D5 0%, #ACCAE6 100%)`;
const hoveredButton = `${font}border-top:1px solid #E2CB9B;border-right:1px solid #E2CB9B;border-bottom:1px solid #D4BB87;border-left:1px solid #E2CB9B;background-image:-moz-linear-gradient(top, #FFE4A8 0%, #FFD475 100%)`;
export const disabledButton =
  'color:#6E7587;border-style:solid;border-width:1px;border-color:#9297A6;border-top:1px solid #D5D5D5;border-right:1px solid #D5D5D5;border-bottom:1px solid #D5D5D5;border-left:1px solid #D5D5D5;background-image:-moz-linear-gradient(top, #F4F4F4 0%, #E5E5E5 100%)';
const link =
  'font-family:Tahoma, Verdana, Helvetica, sans-serif;font-weight:normal;font-size:11px;color:#003286;text-decoration:none';
const unbrokenLink = `${link};white-space:nowrap`;
const hoveredLink = 'text-decoration:underline';
const activeLink = 'color:#72007C';
export const disabledLink = 'color:#8E97AF';
export const disabledPlainLink = 'text-decoration:none;cursor:default;color:#8E97AF';

/** The style text of each skin key. */
export const skinStyles: [key: string, style: string][] = [
  ['tovk_panelGroupLayout', ''],
  ['tovk_image', 'border:none'],
  ['tovk_separator', 'border-top:1px solid #C4CED7;margin:5px 0px'],
  ['tovk_panelFormLayout', ''],
  ['TOVKPanelFormLayoutContentCell', cell],
  ['tovk_panelFormLayout_label-cell', `${cell};text-align:end`],
  ['tovk_panelLabelAndMessage', ''],
  ['tovk_panelLabelAndMessage_label', `${font}text-align:end`],
  ['tovk_commandButton', button],
  ['tovk_commandButton_icon-style', icon],
  ['tovk_commandButton_text-by-icon-style', textByIcon],
  ['tovk_commandButton_active', pressedButton],
  ['tovk_commandButton_hover', hoveredButton],
  ['tovk_commandButton.p_TOVKDisabled', disabledButton],
  ['tovk_commandLink', link],
  ['tovk_commandLink_hover', hoveredLink],
  ['tovk_commandLink_active', activeLink],
  ['tovk_commandLink.p_TOVKDisabled', disabledPlainLink],
  ['tovk_commandImageLink', unbrokenLink],
  ['tovk_commandImageLink_image', icon],
  ['tovk_commandImageLink_text', textByIcon],
  ['tovk_commandImageLink_hover', hoveredLink],
  ['tovk_commandImageLink_active', activeLink],
  ['tovk_commandImageLink.p_TOVKDisabled', disabledLink],
  ['tovk_goButton', button],
  ['tovk_goButton_icon-style', icon],
  ['tovk_goButton_text-by-icon-style', textByIcon],
  ['tovk_goButton_active', pressedButton],
  ['tovk_goButton_hover', hoveredButton],
  ['tovk_goButton.p_TOVKDisabled', disabledButton],
  ['tovk_goLink', link],
  ['tovk_goLink_hover', hoveredLink],
  ['tovk_goLink_active', activeLink],
  ['tovk_goLink.p_TOVKDisabled', disabledPlainLink],
  ['tovk_link', unbrokenLink],
  ['tovk_link_image', icon],
  ['tovk_link_text', textByIcon],
  ['tovk_link_image-hover', icon],
  ['tovk_link_image-depressed', icon],
  ['tovk_link_active', activeLink],
  ['tovk_link_hover', hoveredLink],
  ['tovk_link.p_TOVKDisabled', disabledLink],
  ['tovk_button', button],
  ['tovk_button_image', icon],
  ['tovk_button_text', textByIcon],
  ['tovk_button_image-hover', icon],
  ['tovk_button_image-depressed', icon],
  ['tovk_button_link', unbrokenLink],
  ['tovk_button_leading-text', icon],
  ['tovk_button_depressed', pressedButton],
  ['tovk_button_hover', hoveredButton],
  ['tovk_button.p_TOVKDisabled', disabledButton],
  ['tovk_menu', ''],
  ['tovk_menu_bar-item', `${font}padding:3px 6px`],
  ['tovk_menu_bar-item-icon-style', icon],
  ['tovk_menu_bar-item-text', font],
  [
    'tovk_menu_bar-item-open-icon-style',
    'background-repeat:no-repeat;height:7px;background-image:url(/ulvad/mirelo-v1/menu_l23_button_dropdown_ena.png);background-position:center bottom;width:9px;padding-left:3px;padding-right:3px',
  ],
  ['tovk_commandMenuItem', ''],
  ['tovk_commandMenuItem_menu-item', 'padding:3px 6px'],
  ['tovk_commandMenuItem_menu-item-icon-style', icon],
  ['tovk_commandMenuItem_menu-item-text', font],
  ['tovk_commandMenuItem.p_TOVKHighlighted_menu-item-text', `${font}background-color:#FFE4A8`],
];
