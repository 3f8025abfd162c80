import { parse } from '../../core';
import { findRenderer } from '../render/registry';
import { ZuxNode } from '../tree/zux-node';
import type { Renderer, StampKey } from '../types';
import { isDesignTime } from '../util/design-time';
import { isValueTrue } from '../util/values';
import { CORE_NAMESPACE, isUITag, noProcessAttributes } from './tag-names';

/** Counts the tags of a page file that have no id of their own. */
interface IdCounter {
  next: number;
}

/** An element of a page file. All nodes that are made from it share it. */
export class ZuxTag {
  readonly namespace: string;
  readonly prefixedName: string;
  readonly name: string;
  readonly textContent: string;
  /** Of each element that is drawn for the tag. */
  readonly cssClasses: string;
  readonly attr = new Map<string, string>();
  /** Whether the page's author has given the id. */
  readonly hasOwnId: boolean;
  readonly children: ZuxTag[] = [];
  private facetTags?: ZuxTag[];
  private literals?: [string, unknown][];
  private evaluated?: string[];
  private elTokens?: string[];
  private attributeElDependencies?: Map<string, string[]>;
  /** Kept with the first look-up, even when nothing was found. */
  private typeHandler?: Renderer | null;

  constructor(
    readonly parent: ZuxTag | null,
    element: Element,
    counter: IdCounter | number = 0,
  ) {
    const ids = typeof counter === 'number' ? { next: counter } : counter;
    this.namespace = element.namespaceURI ?? '';
    this.prefixedName = element.nodeName;
    this.name = element.localName;
    this.cssClasses = `zux-node ${this.prefixedName.replace(':', '-')}`;
    for (const { name, value } of element.attributes) {
      this.attr.set(name, value);
    }
    this.hasOwnId = this.attr.has('id');
    if (!this.hasOwnId) {
      this.attr.set('id', `_auto${ids.next++}`);
    }
    let text = '';
    for (const node of element.childNodes) {
      if (node instanceof Element) {
        this.children.push(new ZuxTag(this, node, ids));
      } else if (node instanceof Text) {
        text += node.data;
      }
    }
    this.textContent = text;
  }

  getNamespace(): string {
    return this.namespace;
  }

  getPrefixedName(): string {
    return this.prefixedName;
  }

  getName(): string {
    return this.name;
  }

  getParent(): ZuxTag | null {
    return this.parent;
  }

  getTextContent(): string {
    return this.textContent;
  }

  /** The text as it stands in the page file. */
  getAttribute(name: string): string | undefined {
    return this.attr.get(name);
  }

  getAttributes(): Map<string, string> {
    return this.attr;
  }

  getAttributeNames(): string[] {
    return [...this.attr.keys()];
  }

  isAttributeElBound(name: string): boolean {
    return this.attr.get(name)?.includes('#{') ?? false;
  }

  /** The attributes that every node of the tag starts with. */
  getLiteralAttributes(): readonly [string, unknown][] {
    this.literals ??= [...this.attr]
      .filter(([name]) => !this.isAttributeElBound(name) || (isDesignTime() && name !== 'rendered'))
      .map(([name, text]) => [name, name === 'rendered' ? isValueTrue(text) : text]);
    return this.literals;
  }

  /** The attributes whose expressions give the node's values. */
  getEvaluatedAttributes(): string[] {
    this.evaluated ??= this.getAttributeNames().filter(
      (name) => this.isAttributeElBound(name) && !name.includes('Listener') && !noProcessAttributes[name],
    );
    return this.evaluated;
  }

  /** Whether the attribute gives the rows that the tag's variable stands for. */
  isCollection(name: string): boolean {
    return name === 'value' && this.attr.has('var');
  }

  getChildren(namespace?: string | null, localName?: string | null): ZuxTag[] {
    return this.children.filter(
      (child) => (!namespace || child.namespace === namespace) && (!localName || child.name === localName),
    );
  }

  /** The matching tags of the whole subtree, in document order. */
  findTags(namespace: string, localName: string): ZuxTag[] {
    const below = this.children.flatMap((child) => child.findTags(namespace, localName));
    return this.namespace === namespace && this.name === localName ? [this, ...below] : below;
  }

  getChildrenFacetTags(): readonly ZuxTag[] {
    this.facetTags ??= this.getChildren(CORE_NAMESPACE, 'facet');
    return this.facetTags;
  }

  getChildFacetTag(name: string): ZuxTag | null {
    return this.getChildrenFacetTags().find((facet) => facet.getAttribute('name') === name) ?? null;
  }

  getFacet(): { name: string | undefined; children: ZuxTag[] } | null {
    return this.prefixedName === 'zux:facet'
      ? { name: this.getAttribute('name'), children: this.children }
      : null;
  }

  getChildrenUITags(): ZuxTag[] {
    return this.children.filter((child) => child.isUITag());
  }

  isUITag(): boolean {
    return isUITag(this.prefixedName);
  }

  /** The terms that the attributes read. For tags in rows these name the row of the first call. */
  getElDependencies(): string[] {
    if (!this.elTokens) {
      const dependencies = new Map<string, string[]>();
      for (const name of this.getEvaluatedAttributes()) {
        addDependencies(dependencies, parse(this.attr.get(name) as string).dependencies(), name);
      }
      this.attributeElDependencies = dependencies;
      this.elTokens = [...dependencies.keys()];
    }
    return this.elTokens;
  }

  getAttributesForElDependency(token: string): string[] {
    this.getElDependencies();
    return this.attributeElDependencies?.get(token) ?? [];
  }

  buildZuxNode(parent: ZuxNode | null, stampKey: StampKey): ZuxNode | null {
    return this.isUITag() ? new ZuxNode(parent, this, stampKey) : null;
  }

  getTypeHandler(): Renderer | null {
    if (this.typeHandler === undefined) {
      this.typeHandler = findRenderer(this.prefixedName);
    }
    return this.typeHandler;
  }
}

/** Notes which attribute reads which terms. */
function addDependencies(dependencies: Map<string, string[]>, terms: string[], name: string): void {
  for (const term of terms) {
    const names = dependencies.get(term);
    if (names) {
      names.push(name);
    } else {
      dependencies.set(term, [name]);
    }
  }
}
