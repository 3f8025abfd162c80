import type { ZuxNode } from '../tree/zux-node';
import type { ZuxCollectionChange } from './changes';

/** Asks for an update: which attributes of which nodes are to be read anew. */
export class ZuxNodeUpdateArguments {
  private readonly nodes = new Set<ZuxNode>();
  private readonly affectedAttributes = new Map<string, Set<string>>();
  private readonly collectionChanges = new Map<string, Map<string, ZuxCollectionChange>>();

  /** The name of a converter's attribute has "converter_" before it. */
  setAffectedAttribute(node: ZuxNode, name: string): void {
    const names = this.affectedAttributes.get(node.getId()) ?? new Set<string>();
    this.affectedAttributes.set(node.getId(), names.add(name));
    this.nodes.add(node);
  }

  setCollectionChanges(nodeId: string, name: string, change: ZuxCollectionChange): void {
    const changes = this.collectionChanges.get(nodeId) ?? new Map<string, ZuxCollectionChange>();
    this.collectionChanges.set(nodeId, changes.set(name, change));
  }

  getAffectedNodes(): ZuxNode[] {
    return [...this.nodes];
  }

  getAffectedAttributes(nodeId: string): Set<string> | undefined {
    return this.affectedAttributes.get(nodeId);
  }

  getCollectionChanges(nodeId: string): Map<string, ZuxCollectionChange> | undefined {
    return this.collectionChanges.get(nodeId);
  }
}
