import type { ActivityId } from './activity-id';

/** Where one outcome of an activity leads. */
export class ControlFlowCase {
  static readonly DEFAULT_TRANSITION = 'slide';
  readonly transition: string;

  constructor(
    /** Null for the case that takes any outcome. */
    readonly outcome: string | null,
    readonly guardCondition: string | null,
    readonly targetActivityId: ActivityId,
    transition: string | null,
  ) {
    this.transition = transition ?? ControlFlowCase.DEFAULT_TRANSITION;
  }
}

/** The ways out of an activity, or of all activities whose ids begin with what stands before a "*". */
export class ControlFlowRule {
  constructor(
    readonly fromActivityId: ActivityId,
    readonly controlFlowCases: ControlFlowCase[],
  ) {}

  getControlFlowCase(outcome: string | null): ControlFlowCase | null {
    return this.controlFlowCases[this.getControlFlowCaseIndex(outcome)] ?? null;
  }

  /** The first case for the outcome, else the last one that takes any; -1 when there is none. */
  getControlFlowCaseIndex(outcome: string | null): number {
    const exact = this.controlFlowCases.findIndex((flowCase) => flowCase.outcome === outcome);
    return exact >= 0 ? exact : this.controlFlowCases.map((flowCase) => flowCase.outcome).lastIndexOf(null);
  }

  /** Adds a later rule's cases. Each replaces the case that its outcome led to until now, a fallback too. */
  addControlFlowCases(cases: ControlFlowCase[]): void {
    for (const flowCase of cases) {
      const index = this.getControlFlowCaseIndex(flowCase.outcome);
      this.controlFlowCases.splice(index >= 0 ? index : this.controlFlowCases.length, 1, flowCase);
    }
  }
}
