import { HyvScheduler } from '../animation/scheduler';
import { HyvStage } from '../display/stage';
import type { HyvBaseEvent } from '../events/base-event';
import type { HyvPoint } from '../geometry/values';
import { HyvCustomTooltipManager } from '../interaction/popups/popup-manager';
import { HyvTouchManager } from '../interaction/touch/touch-manager';
import { HyvObj } from '../object-model';
import type { HyvHtmlTooltipManager } from '../tooltips/html-tooltip-manager';
import type { HyvHostExt } from './host-ext';
import type { HyvImplFactory } from './impl-factory';
import type { DocumentUtils } from './peers';

/** What one component draws with: its back-end, its stage and the services that are its own. */
export class HyvContext extends HyvObj {
  readonly backend: 'svg' | 'canvas' = 'svg';
  /** All display objects that one native mouse event passes get the same logical event. */
  lastMouseEvent?: { native: Event; event: HyvBaseEvent };

  private readonly stage: HyvStage;
  private readonly tooltipManagers = new Map<string, HyvHtmlTooltipManager>();
  private readonly customTooltipManagers = new Map<string, HyvCustomTooltipManager>();
  private readonly releases = new Set<() => void>();
  private scheduler?: HyvScheduler;
  private touchManager?: HyvTouchManager;
  private hostExt?: HyvHostExt;

  constructor(
    private readonly factory: HyvImplFactory,
    root: Element,
    id?: string | null,
  ) {
    super();
    factory.setContext(this);
    this.stage = new HyvStage(this, root, `${id}_stage`);
  }

  getImplFactory(): HyvImplFactory {
    return this.factory;
  }

  getStage(): HyvStage {
    return this.stage;
  }

  /** Asks for the drawing to be painted again where the back-end doesn't do so by itself. */
  queueRender(): void {}

  getTooltipManager(id = '_hyvTooltip'): HyvHtmlTooltipManager {
    return keep(this.tooltipManagers, id + this.stage.getId(), (key) => this.factory.newTooltipManager(key));
  }

  getCustomTooltipManager(id = '_hyvCustomTooltip'): HyvCustomTooltipManager {
    return keep(
      this.customTooltipManagers,
      id + this.stage.getId(),
      (key) => new HyvCustomTooltipManager(this, key),
    );
  }

  getScheduler(): HyvScheduler {
    this.scheduler ??= new HyvScheduler(this);
    return this.scheduler;
  }

  getDocumentUtils(): DocumentUtils | null {
    return this.factory.getDocumentUtils();
  }

  getRelativePosition(pageX: number, pageY: number): HyvPoint | null {
    return this.getDocumentUtils()?.getStageRelativePosition?.(this.stage, pageX, pageY) ?? null;
  }

  getStageAbsolutePosition(): HyvPoint | null {
    return this.getDocumentUtils()?.getStageAbsolutePosition?.(this.stage) ?? null;
  }

  /** Ends nothing of the manager before: it may serve another component on this context. */
  initializeTouchManager(): void {
    this.touchManager = new HyvTouchManager('touchmanager', this);
  }

  getTouchManager(): HyvTouchManager {
    if (!this.touchManager) {
      this.initializeTouchManager();
    }
    return this.touchManager as HyvTouchManager;
  }

  /** While a touch passes a component, that component's own manager serves it. */
  useTouchManager(manager: HyvTouchManager): void {
    this.touchManager = manager;
  }

  getHostExt(): HyvHostExt {
    this.hostExt ??= this.factory.newHostExt();
    return this.hostExt;
  }

  /** Registers what is to end when the page drops the component; the answer takes it back. */
  onRelease(end: () => void): () => void {
    this.releases.add(end);
    return () => this.releases.delete(end);
  }

  /** Ends fingers, timers and tips; the drawing stays, since a page that is left is still in sight. */
  release(): void {
    for (const end of [...this.releases]) {
      end();
    }
  }
}

function keep<Value>(kept: Map<string, Value>, key: string, make: (key: string) => Value): Value {
  let value = kept.get(key);
  if (!value) {
    value = make(key);
    kept.set(key, value);
  }
  return value;
}
