import { expect, it } from 'vitest';
import { HyvDomXmlParser, HyvXmlNode } from '..';

const parser = new HyvDomXmlParser();

it('reads a document', () => {
  const root = parser.parse(
    '<m:map xmlns:m="urn:m" id="1" label="">text<a/><!-- --><b><a x="2">in</a></b></m:map>',
  );
  expect(root?.getName()).toBe('m:map');
  expect(root?.getAttributes().slice(1)).toEqual([
    { name: 'id', value: '1' },
    { name: 'label', value: '' },
  ]);
  expect([root?.getAttribute('label'), root?.getAttribute('none')]).toEqual(['', null]);
  expect(root?.getChildNodes().map((node) => node.getName())).toEqual(['a', 'b']);
  expect(root?.getAllChildNodes().map((node) => node.getNodeValue())).toEqual(['text', null, ' ', null]);
  expect(root?.getElementsByTagName('a').map((node) => node.getTextContent())).toEqual(['', 'in']);
  expect([root?.getFirstChild()?.getAttributes(), root?.getChild(5)]).toEqual([[], null]);
});

it('a node of an application leaves out what it has not', () => {
  const Node = HyvXmlNode as unknown as new () => HyvXmlNode;
  const node = new Node();
  expect([node.getName(), node.getAttribute('id'), node.getFirstChild()]).toEqual([null, null, null]);
  expect(node.getAllChildNodes()).toEqual([]);
  node.getChildNodes = () => null as never;
  expect(node.getChild(0)).toBeNull();
});

it.each(['<a><b></a>', 'text', '', null])('takes %j for no document', (text) => {
  expect(parser.parse(text)).toBeNull();
});
