import { addOperation, HyvObj } from '../object-model';

export interface XmlAttribute {
  name: string;
  value: string;
}

/** An element or other node of a document that describes a drawing. */
export abstract class HyvXmlNode extends HyvObj {
  /** Null for an attribute that isn't there. */
  abstract getAttribute(name: string): string | null;
  abstract getAttributes(): XmlAttribute[];
  /** The name as written, with its prefix. */
  abstract getName(): string;
  /** The elements among the children. */
  abstract getChildNodes(): HyvXmlNode[];
  abstract getAllChildNodes(): HyvXmlNode[];
  abstract getNodeValue(): string | null;
  abstract getTextContent(): string | null;
  abstract getElementsByTagName(name: string): HyvXmlNode[];

  /** An application's own kind of node may answer null for its children. */
  getChild(index: number): HyvXmlNode | null {
    return this.getChildNodes()?.[index] ?? null;
  }

  getFirstChild(): HyvXmlNode | null {
    return this.getChild(0);
  }
}

/** An application's own kind of node may leave out what it doesn't have. */
for (const name of 'getAttribute getAttributes getName getNodeValue getTextContent getElementsByTagName'.split(
  ' ',
)) {
  addOperation(HyvXmlNode, name, () => null);
}
for (const name of ['getChildNodes', 'getAllChildNodes']) {
  addOperation(HyvXmlNode, name, () => []);
}

export class HyvDomXmlNode extends HyvXmlNode {
  constructor(private readonly __node: Node) {
    super();
  }

  getAttribute(name: string): string | null {
    return this.__node instanceof Element ? this.__node.getAttribute(name) : null;
  }

  getAttributes(): XmlAttribute[] {
    const attributes = this.__node instanceof Element ? this.__node.attributes : [];
    return Array.from(attributes, ({ name, value }) => ({ name, value }));
  }

  getName(): string {
    return this.__node.nodeName;
  }

  getChildNodes(): HyvXmlNode[] {
    return wrap(this.__node instanceof Element ? this.__node.children : []);
  }

  getAllChildNodes(): HyvXmlNode[] {
    return wrap(this.__node.childNodes);
  }

  getNodeValue(): string | null {
    return this.__node.nodeValue;
  }

  getTextContent(): string | null {
    return this.__node.textContent;
  }

  getElementsByTagName(name: string): HyvXmlNode[] {
    return wrap(this.__node instanceof Element ? this.__node.getElementsByTagName(name) : []);
  }

  /** Takes out every child, of whatever kind. */
  static _removeTextNodes(node: Node): void {
    node.textContent = '';
  }
}

function wrap(nodes: ArrayLike<Node>): HyvXmlNode[] {
  return Array.from(nodes, (node) => new HyvDomXmlNode(node));
}
