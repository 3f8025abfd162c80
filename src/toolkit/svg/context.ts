import { HyvAgent, HyvContext } from '../../toolkit';
import type { HyvClipPath } from '../paint/clip-path';
import { getUniqueId } from './elements';
import { HyvSvgImplFactory } from './factory';
import { PaintDefinitions } from './paint/definitions';
import { HyvHtmlRichTooltipManager } from './rich-tooltip';
import type { HyvSvgStage } from './stage';

/** A component's drawing as SVG: the definitions that its shapes share, and below them the stage. */
export class HyvSvgContext extends HyvContext {
  readonly __paints = new PaintDefinitions(this);
  declare readonly __root: SVGSVGElement;
  private readonly __defs = this.getImplFactory().newDefs();
  private readonly __clipPaths = new Map<string, { clipPath: HyvClipPath; element?: SVGElement }>();

  /** Without an id it takes that of its root, so that each component has popups of its own. */
  constructor(root: SVGSVGElement, id?: string | null) {
    super(new HyvSvgImplFactory(), root, id ?? root.id);
    root.append(this.__defs, (this.getStage().getImpl() as HyvSvgStage).getOuterElem());
  }

  override getImplFactory(): HyvSvgImplFactory {
    return super.getImplFactory() as HyvSvgImplFactory;
  }

  __getRoot(): SVGSVGElement {
    return this.__root;
  }

  getDefs(): SVGDefsElement {
    return this.__defs;
  }

  appendDefs(element: Element): void {
    this.__defs.append(element);
  }

  removeDefs(element: Element): void {
    element.remove();
  }

  hasClipPath(id: string, clipPath: HyvClipPath): boolean {
    return this.__clipPaths.get(id)?.clipPath === clipPath;
  }

  /** The clip path's own id, unless another drawing on the page has it. */
  __getClipName(id: string): string {
    const name = this.__clipPaths.get(id)?.element?.id;
    return name ?? (document.getElementById(id) ? getUniqueId(id) : id);
  }

  /** Records what the id means from now on, or forgets it. */
  storeClipPath(id: string, clipPath?: HyvClipPath | null, element?: SVGElement): void {
    this.__clipPaths.get(id)?.element?.remove();
    if (clipPath) {
      this.__clipPaths.set(id, { clipPath, element });
      this.__defs.append(...(element ? [element] : []));
    } else {
      this.__clipPaths.delete(id);
    }
  }

  fixBrowserTextRTL(): void {
    const agent = HyvAgent.getAgent();
    const atEnd = (agent.isWebkit() || agent.getName()?.includes('opera')) && !agent.isTouchDevice();
    this.__root.setAttribute('text-anchor', atEnd ? 'end' : 'start');
  }
}

HyvHtmlRichTooltipManager.Context = HyvSvgContext;
