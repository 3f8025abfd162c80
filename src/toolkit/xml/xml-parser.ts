import type { HyvContext } from '../context/context';
import type { ParserPeer } from '../context/impl-factory';
import { HyvObj } from '../object-model';
import { HyvDomXmlNode, type HyvXmlNode } from './xml-node';

export class HyvXmlParser extends HyvObj {
  private readonly __peer: ParserPeer;

  constructor(context: HyvContext) {
    super();
    this.__peer = context.getImplFactory().newParser();
  }

  /** Null for a text that is no document. */
  parse(text?: string | null): HyvXmlNode | null {
    return this.__peer.parse(text);
  }
}

export class HyvDomXmlParser extends HyvObj {
  private readonly __parser = new DOMParser();

  parse(text?: string | null): HyvXmlNode | null {
    const document = this.__parser.parseFromString(text ?? '', 'text/xml');
    // The browser reports a fault inside the document that it answers.
    return document.querySelector('parsererror') ? null : new HyvDomXmlNode(document.documentElement);
  }
}
