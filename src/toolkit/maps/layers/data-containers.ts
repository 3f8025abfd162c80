import { HyvContainer, type HyvMatrix } from '../../../toolkit';
import type { HyvThematicMap } from '../map/thematic-map';

/** Where a data layer draws. Each layer has containers of its own, so that it can be replaced as a whole. */
export class DataContainers {
  readonly areas: HyvContainer;
  readonly points: HyvContainer;
  readonly leaderLines: HyvContainer;
  readonly labels: HyvContainer;
  selectedAreas: HyvContainer | null = null;

  constructor(private readonly __map: HyvThematicMap) {
    this.areas = this.__addTo(__map.getDataAreaContainer());
    this.points = this.__addTo(__map.getDataPointContainer());
    this.leaderLines = this.__addTo(__map.getHoverContainer());
    this.labels = this.__addTo(__map.getLabelContainer());
  }

  private __addTo(parent: HyvContainer): HyvContainer {
    const container = new HyvContainer(this.__map.getContext());
    parent.addChild(container);
    return container;
  }

  addSelection(): void {
    this.selectedAreas = this.__addTo(this.__map.getDataAreaSelectionContainer());
  }

  /** Lies where the former rows of the layer do, between the other layers. */
  takePlace(former: DataContainers): void {
    const own = this.getAll();
    for (const [i, container] of former.getAll().entries()) {
      const parent = container.getParent();
      parent?.addChildAt(own[i], parent.getChildIndex(container) + 1);
    }
  }

  getAll(): HyvContainer[] {
    return [...this.getUnscaled(), ...this.getScaled()];
  }

  getScaled(): HyvContainer[] {
    return [this.areas, this.leaderLines, this.selectedAreas ?? []].flat();
  }

  getUnscaled(): HyvContainer[] {
    return [this.points, this.labels];
  }

  /** Selected areas lie above the land, and have to be moved with it. */
  follow(matrix: HyvMatrix): void {
    this.selectedAreas?.setMatrix(matrix.clone());
  }
}
