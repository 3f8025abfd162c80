/** Names a bounded task flow: the document, relative to the public folder, and the flow's id in it. */
export class TaskFlowId {
  constructor(
    readonly documentUri: string,
    readonly localTaskFlowId: string,
  ) {}

  static parse(text: string | null): TaskFlowId | null {
    const hash = text ? text.indexOf('#') : -1;
    return text && hash > 0 ? new TaskFlowId(text.slice(0, hash), text.slice(hash + 1)) : null;
  }

  equals(other: TaskFlowId | null): boolean {
    return this.documentUri === other?.documentUri && this.localTaskFlowId === other.localTaskFlowId;
  }

  toString(): string {
    return `${this.documentUri}#${this.localTaskFlowId}`;
  }
}
