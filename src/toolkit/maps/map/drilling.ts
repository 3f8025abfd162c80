import type { HyvContainer } from '../../../toolkit';
import type { HyvMapAreaLayer } from '../layers/area-layer';

/** Rows of a data layer whose areas are open from the start. */
export type DrilledRows = [dataLayer: string, areas: string[]];

/** What opening or closing areas takes out of the drawing and brings into it. */
export interface DrillChange {
  hidden: HyvContainer[];
  shown: HyvContainer[];
}

/** Areas that the next step opens or closes. */
interface Choice {
  layer: string;
  dataLayer: string;
  areas: string[];
}

/** Puts the parts of areas, which are in the next layer, in place of the areas. */
export class Drilling {
  /** The layer on top first, each one's parts in the layer after it. */
  readonly hierarchy: HyvMapAreaLayer[] = [];
  private readonly __open = new Map<string, { layer: HyvMapAreaLayer; dataLayer: string }>();
  private readonly __parents = new Map<string, string>();
  private readonly __initial: Choice[] = [];
  private __choice: Choice | null = null;

  /** One step down is the layer with the parts of this one's areas, one up that whose parts they are. */
  getLayerBeside(name: string | undefined, step: 1 | -1): HyvMapAreaLayer | null {
    const index = this.hierarchy.findIndex((layer) => layer.getLayerName() === name);
    return index < 0 ? null : (this.hierarchy[index + step] ?? null);
  }

  hasOpen(): boolean {
    return this.__open.size > 0;
  }

  /** Several data layers may open areas of the same layer. */
  addInitial(layer: string, [dataLayer, areas]: DrilledRows): void {
    this.__initial.push({ layer, dataLayer, areas });
  }

  /** Answers what this takes out of the drawing. */
  openInitial(isSingle: boolean): HyvContainer[] {
    return this.__initial.splice(0).flatMap((choice) => {
      this.choose(choice);
      return this.goDown(isSingle).hidden;
    });
  }

  choose(choice: Choice): void {
    this.__choice = choice;
  }

  /** With `isSingle`, what is open beside the chosen areas closes. */
  goDown(isSingle: boolean): DrillChange {
    const change: DrillChange = { hidden: [], shown: [] };
    const layer = this.hierarchy.find((candidate) => candidate.getLayerName() === this.__choice?.layer);
    const parts = this.getLayerBeside(this.__choice?.layer, 1);
    if (!this.__choice || !layer || !parts) {
      return change;
    }
    const { dataLayer, areas } = this.__choice;
    if (isSingle) {
      this.__closeLayer(layer, change);
    }
    // An area without parts stays as it is.
    const opened = areas.filter((area) => !this.__open.has(area) && layer.getChildrenForArea(area).length);
    for (const area of opened) {
      const children = layer.getChildrenForArea(area);
      for (const child of children) {
        this.__parents.set(child, area);
      }
      this.__open.set(area, { layer, dataLayer });
      parts.discloseAreas(children, change.shown);
      layer.getDataLayer(dataLayer)?.drill(area, change.hidden);
    }
    if (opened.length) {
      const first = opened.map((area) => layer.getChildrenForArea(area)[0]);
      this.__choice = { layer: parts.getLayerName(), dataLayer, areas: first };
    }
    return change;
  }

  /** Closes the areas that the chosen ones are parts of. */
  goUp(): DrillChange {
    const change: DrillChange = { hidden: [], shown: [] };
    const areas = [...new Set(this.__choice?.areas.flatMap((area) => this.__parents.get(area) ?? []))];
    const open = this.__open.get(areas[0]);
    if (open) {
      this.__closeAreas(areas, change);
      this.__choice = { layer: open.layer.getLayerName(), dataLayer: open.dataLayer, areas };
    }
    return change;
  }

  closeAll(): DrillChange {
    const change: DrillChange = { hidden: [], shown: [] };
    this.__closeLayer(this.hierarchy[0], change);
    return change;
  }

  private __closeLayer(layer: HyvMapAreaLayer, change: DrillChange): void {
    const areas = [...this.__open.keys()].filter((area) => this.__open.get(area)?.layer === layer);
    this.__closeAreas(areas, change);
  }

  /** What is open within the areas closes with them. */
  private __closeAreas(areas: string[], change: DrillChange): void {
    for (const area of areas) {
      const open = this.__open.get(area);
      if (open) {
        const { layer, dataLayer } = open;
        const parts = this.getLayerBeside(layer.getLayerName(), 1);
        const children = layer.getChildrenForArea(area);
        this.__closeAreas(children, change);
        this.__open.delete(area);
        parts?.undiscloseAreas(children, change.hidden);
        layer.getDataLayer(dataLayer)?.undrill(area, change.shown);
      }
    }
  }
}
