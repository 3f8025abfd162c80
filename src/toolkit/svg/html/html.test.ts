/*
 * Checks that a menu is found by its t attribute: of two with the type bar the first gives its id,
 * and pie, which none has, gives null.
 */
import { expect, it } from 'vitest';
import { HyvDomXmlParser } from '../..';
import { HyvHtmlContextMenuHandler } from '..';

it('the first menu of a type is the one that opens', () => {
  const menus = new HyvDomXmlParser().parse('<m><a t="bar" id="1"/><a t="bar" id="2"/></m>')?.getChildNodes();
  const event = { getNativeEvent: () => new MouseEvent('contextmenu') };
  const open = (type: string) => new HyvHtmlContextMenuHandler().getMenuEvent(menus ?? [], event, type);
  expect([open('bar')?.getMenuId(), open('pie')]).toEqual(['1', null]);
});
