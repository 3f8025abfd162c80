import { isDesignTime, type Renderer, type ZuxNode } from '../../runtime';

/** The attributes that this script doesn't read, by the names of the tags that pages give them to. */
const UNREAD: [tags: RegExp, attributes: string[]][] = [
  [/Chart$|^geographicMap$/, ['shortDesc']],
  [/^pieChart$/, ['otherColor', 'otherThreshold', 'sorting']],
  [/^tickLabel$/, ['labelStyle', 'rotation']],
  [/^referenceObject$/, ['value']],
  [/^ledGauge$/, ['size']],
  [/^statusMeterGauge$/, ['indicatorSize', 'plotArea', 'thresholdDisplay']],
];

/** While a page is being designed, a gauge shows the same whatever its attributes say. */
const UNREAD_IN_DESIGN = ['borderColor', 'color', 'maxValue', 'minValue', 'value'];

/** Reads a tag and its child tags as if they lacked the attributes that this script doesn't know. */
export function withFewerAttributes<Kind extends Renderer<HTMLElement>>(renderer: Kind): Kind {
  const own: Renderer<HTMLElement> = {
    create(node, id) {
      hideAttributes(node);
      return renderer.create?.(node, id);
    },

    refresh(node, ...changes) {
      hideAttributes(node);
      renderer.refresh?.(node, ...changes);
    },
  };
  return Object.assign(Object.create(renderer), own);
}

function hideAttributes(node: ZuxNode): void {
  const tag = node.getTag().getName();
  const unread = UNREAD.flatMap(([tags, attributes]) => (tags.test(tag) ? attributes : []));
  if (isDesignTime() && tag.endsWith('Gauge')) {
    unread.push(...UNREAD_IN_DESIGN);
  }
  if (unread.length > 0) {
    const { getAttribute, isAttributeDefined } = Object.getPrototypeOf(node) as ZuxNode;
    node.getAttribute = (name) => (unread.includes(name) ? undefined : getAttribute.call(node, name));
    node.isAttributeDefined = (name) => !unread.includes(name) && isAttributeDefined.call(node, name);
  }
  node.getChildren().forEach(hideAttributes);
}
