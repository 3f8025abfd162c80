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
  readonly __backend: 'svg' | 'canvas' = 'svg';
  /** All display objects that one native mouse event passes get the same logical event. */
  __lastMouseEvent?: { native: Event; event: HyvBaseEvent };

  private readonly __stage: HyvStage;
  private readonly __tooltipManagers = new Map<string, HyvHtmlTooltipManager>();
  private readonly __customTooltipManagers = new Map<string, HyvCustomTooltipManager>();
  private readonly __releases = new Set<() => void>();
  private __scheduler?: HyvScheduler;
  private __touchManager?: HyvTouchManager;
  private __hostExt?: HyvHostExt;

  constructor(
    private readonly __factory: HyvImplFactory,
    readonly __root: Element,
    id?: string | null,
  ) {
    super();
    __factory.setContext(this);
    this.__stage = new HyvStage(this, __root, `${id}_stage`);
  }

  getImplFactory(): HyvImplFactory {
    return this.__factory;
  }

  getStage(): HyvStage {
    return this.__stage;
  }

  /** Asks for the drawing to be painted again where the back-end doesn't do so by itself. */
  queueRender(): void {}

  getTooltipManager(id = '_hyvTooltip'): HyvHtmlTooltipManager {
    return keep(this.__tooltipManagers, id + this.__stage.getId(), (key) =>
      this.__factory.newTooltipManager(key),
    );
  }

  getCustomTooltipManager(id = '_hyvCustomTooltip'): HyvCustomTooltipManager {
    return keep(
      this.__customTooltipManagers,
      id + this.__stage.getId(),
      (key) => new HyvCustomTooltipManager(this, key),
    );
  }

  getScheduler(): HyvScheduler {
    this.__scheduler ??= new HyvScheduler(this);
    return this.__scheduler;
  }

  getDocumentUtils(): DocumentUtils | null {
    return this.__factory.getDocumentUtils();
  }

  getRelativePosition(pageX: number, pageY: number): HyvPoint | null {
    return this.getDocumentUtils()?.getStageRelativePosition?.(this.__stage, pageX, pageY) ?? null;
  }

  getStageAbsolutePosition(): HyvPoint | null {
    return this.getDocumentUtils()?.getStageAbsolutePosition?.(this.__stage) ?? null;
  }

  /** Ends nothing of the manager before: it may serve another component on this context. */
  initializeTouchManager(): void {
    this.__touchManager = new HyvTouchManager('touchmanager', this);
  }

  getTouchManager(): HyvTouchManager {
    if (!this.__touchManager) {
      this.initializeTouchManager();
    }
    return this.__touchManager as HyvTouchManager;
  }

  /** While a touch passes a component, that component's own manager serves it. */
  __useTouchManager(manager: HyvTouchManager): void {
    this.__touchManager = manager;
  }

  getHostExt(): HyvHostExt {
    this.__hostExt ??= this.__factory.newHostExt();
    return this.__hostExt;
  }

  /** Registers what is to end when the page drops the component; the answer takes it back. */
  __onRelease(end: () => void): () => void {
    this.__releases.add(end);
    return () => this.__releases.delete(end);
  }

  /** Ends fingers, timers and tips; the drawing stays, since a page that is left is still in sight. */
  release(): void {
    for (const end of [...this.__releases]) {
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
