import { isDesignTime, type ZuxNode } from '../runtime';
import type { DialOptions } from '../toolkit/charts/gauges/dial/defaults';
import type { LedOptions } from '../toolkit/charts/gauges/led/defaults';
import type { RatingOptions } from '../toolkit/charts/gauges/rating/defaults';
import type { StatusMeterOptions } from '../toolkit/charts/gauges/status-meter/defaults';
import type { LegendOptions } from '../toolkit/charts/legend/records';
import type { ChartOptions } from '../toolkit/charts/records';
import type { SparkOptions } from '../toolkit/charts/spark/records';
import type { MapOptions } from '../toolkit/maps/description/records';
import type { AxisName } from './charts/axes';
import type { DrawnNode, Tree } from './component-node';

type Below<Option> = Option extends readonly unknown[] ? never : Option extends object ? Path<Option> : never;
type Path<Options> = {
  [Name in keyof Options & string]: Name | `${Name}.${Below<NonNullable<Options[Name]>>}`;
}[keyof Options & string];

/** Where an option that a component reads stands among its options, as "title.style". */
export type OptionPath =
  | Path<ChartOptions & { legend: LegendOptions }>
  | Path<SparkOptions>
  | Path<DialOptions>
  | Path<LedOptions>
  | Path<RatingOptions>
  | Path<StatusMeterOptions>
  | Path<MapOptions>
  | OwnPath
  | UnreadPath;

/** Where a label's options stand. */
export type LabelPath = `${AxisName}.tickLabel` | 'metricLabel' | 'tickLabel';
/** What the bridge itself reads again. */
type OwnPath = `${LabelPath}._labelStyle` | `markerStyle.${'scaleX' | 'scaleY' | 'type'}`;
/** Published, though the toolkit's own charts write these labels as their converter does. */
type UnreadPath = `styleDefaults.sliceLabel.${'autoPrecision' | 'scaling'}`;

/** Sets the option at this path; the component hears of it when that changes anything. */
export function setOption(node: DrawnNode, path: OptionPath, value: unknown): void {
  const keys = path.split('.');
  const name = keys.pop() as string;
  let owner = node._optionsObj;
  for (const key of keys) {
    owner[key] ??= {};
    owner = owner[key] as Tree;
  }
  if (owner[name] !== value) {
    owner[name] = value;
    setOptionsDirty(node, true);
  }
}

/** The component takes them with the next drawing. */
export function setOptionsDirty(node: DrawnNode, isDirty: boolean): void {
  node._optionsDirty = isDirty;
}

export function isOptionsDirty(node: DrawnNode): boolean {
  return node._optionsDirty;
}

export function getChartType(node: DrawnNode): unknown {
  return getOption(node, 'chart.type');
}

export function getOption(node: DrawnNode, path: OptionPath): unknown {
  return path
    .split('.')
    .reduce<unknown>((owner, key) => (owner as Tree | undefined)?.[key], node._optionsObj);
}

/** Takes options from a tag's attributes. One without a value, or with an undefined conversion, changes nothing. */
export function takeOptions(
  node: DrawnNode,
  source: ZuxNode,
  paths: Readonly<Record<string, OptionPath>>,
  convert: (value: unknown) => unknown = (value) => value,
): void {
  for (const [attribute, path] of Object.entries(paths)) {
    const value = source.getAttribute(attribute);
    const option = value === undefined ? undefined : convert(value);
    if (option !== undefined) {
      setOption(node, path, option);
    }
  }
}

/** What attributes have replaced, by the options of a node. */
const replaced = new WeakMap<Tree, Map<OptionPath, unknown>>();

/** Takes options from a node's own attributes. One that becomes empty gives back what it has replaced. */
export function followOptions(node: DrawnNode, paths: Readonly<Record<string, OptionPath>>): void {
  const former = replaced.get(node._optionsObj) ?? new Map<OptionPath, unknown>();
  replaced.set(node._optionsObj, former);
  for (const [attribute, path] of Object.entries(paths)) {
    const value = unlessEmpty(node.getAttribute(attribute));
    if (value !== undefined) {
      if (!former.has(path)) {
        former.set(path, getOption(node, path));
      }
      setOption(node, path, value);
    } else if (former.has(path)) {
      setOption(node, path, former.get(path));
      former.delete(path);
    }
  }
}

/** For `takeOptions`: options that are called like their attributes, at the top or behind a path such as "chart.". */
export function sameNames<Name extends string, Place extends string = ''>(
  names: readonly Name[],
  place = '' as Place,
): Record<Name, `${NoInfer<Place>}${Name}`> {
  return Object.fromEntries(names.map((name) => [name, place + name])) as never;
}

/** The attributes that a tag has; what it leaves empty is left to the component. */
export function readGiven(source: ZuxNode, names: readonly string[]): Record<string, unknown> {
  const values = names.map((name) => [name, source.getAttribute(name)]);
  return Object.fromEntries(values.filter(([, value]) => unlessEmpty(value) || value === 0));
}

/** Null stays what it is: the component then decides for itself. */
export function toNumber(value: unknown): number | null {
  return value === null ? null : Number(value);
}

/** Null changes nothing. */
export function toNumberUnlessNull(value: unknown): number | undefined {
  return toNumber(value) ?? undefined;
}

/** An empty attribute changes nothing, nor does an expression while the page is being designed. */
export function unlessEmpty(value: unknown): unknown {
  return isDesignTime() && String(value).startsWith('#{') ? undefined : value || undefined;
}
