/*
 * Builds the table of dial faces and needles and picks a pair for a gauge. The built-in entries
 * are made from FACES while the module loads. The application's CustomDialGaugeStyle joins them at
 * the first chooseFace call, so it has to be set by then. After that, chooseFace and chooseDial
 * look names up in dialGaugeStyles and fall back to the built-in pairings for unknown ones.
 */
import { inWww } from '../../core/base';
import { buildRelativePath } from '../../runtime';
import type { DialBackground, DialImage, DialIndicator } from '../../toolkit/charts/gauges/dial/defaults';
import { FACES, type Heights, splitName } from './dial-faces';

type Named<Kind> = Record<string, Kind>;
interface DialStyles {
  backgrounds: Named<DialBackground>;
  indicators: Named<DialIndicator>;
}

/** Relative to the host page. */
export const DIAL_GAUGE_IMAGE_PATH = 'css/images/chart/gauge/';

/** The face without numbers, for each built-in one whose picture has those from 0 to 100. */
const unnumbered = new Map<DialBackground, DialBackground>();

/**
 * Each face goes in twice with the same geometry: circleAntique has numbers in its picture, while
 * circleAntiqueCustom has none and brings radius and majorTickCount.
 */
function createBackgrounds(): Named<DialBackground> {
  const backgrounds: Named<DialBackground> = {};
  for (const [name, [scale, heights, [x, y, width, height], radius]] of Object.entries(FACES)) {
    const [anchorX, anchorY, startAngle, angleExtent, indicatorLength] = scale;
    const metricLabelBounds = { x, y, width, height };
    const face = { anchorX, anchorY, startAngle, angleExtent, indicatorLength, metricLabelBounds };
    const numbered = { ...face, images: listImages(name, heights, '-bidi', '') };
    const images = listImages(name, heights, '-noLabels', '-noLabels');
    const other = { ...face, radius, majorTickCount: 6, images };
    Object.assign(backgrounds, { [name]: numbered, [`${name}Custom`]: other });
    // Keyed by the object, not the name, so an application's face that takes over a built-in name
    // has no counterpart here.
    unnumbered.set(numbered, other);
  }
  return backgrounds;
}

function listImages(name: string, heights: Heights, mirrored: string, plain: string): DialImage[] {
  const { shape, style } = splitName(name);
  const path = inWww(`${DIAL_GAUGE_IMAGE_PATH}${style}/bg-${shape}`);
  return heights.flatMap((height, index) => {
    const width = [200, 400][index];
    // For domeLight the first plain file is light/bg-dome-200x200.png, though the height given
    // with it is 138: the file name repeats the width.
    const file = `${path}-${width}x${width}`;
    return [
      { source: `${file}${mirrored}.png`, width, height, bidi: true },
      { source: `${file}${plain}.png`, width, height },
    ];
  });
}

function createNeedle(style: string, anchor: [number, number], size: [number, number]): DialIndicator {
  const source = inWww(`${DIAL_GAUGE_IMAGE_PATH}${style}/needle-1600x1600.png`);
  return { anchorX: anchor[0], anchorY: anchor[1], images: [{ source, width: size[0], height: size[1] }] };
}

/**
 * createBackgrounds fills unnumbered as this runs, so that map has to be declared above.
 */
export const DefaultDialGaugeStyle: DialStyles = {
  backgrounds: createBackgrounds(),
  indicators: {
    needleAntique: createNeedle('antique', [42, 510], [81, 734]),
    needleLight: createNeedle('light', [227, 425], [454, 652]),
    needleDark: createNeedle('dark', [227, 425], [454, 652]),
  },
};

export const DEFAULT_DIAL_GAUGE_PROPERTIES = { background: 'circleAntique', indicator: 'needleAntique' };

/**
 * Worked out once from the built-in names: domeLightCustom becomes needleLightCustom, then
 * needleLight. Names that just the application has aren't in it, so their faces get the default
 * needle when the asked one is unknown.
 */
export const DEFAULT_DIAL_GAUGE_BACKGROUND_INDICATOR_MAPS = {
  indicatorToBackground: Object.fromEntries(
    ['Antique', 'Light', 'Dark'].map((style) => [`needle${style}`, `circle${style}`]),
  ),
  backgroundToIndicator: Object.fromEntries(
    Object.keys(DefaultDialGaugeStyle.backgrounds).map((name) => [
      name,
      name.replace(/^[a-z]+/, 'needle').replace('Custom', ''),
    ]),
  ),
};

/** The dials that pages may name; filled by the first one. */
export const dialGaugeStyles: DialStyles = { backgrounds: {}, indicators: {} };

/** Adds the application's dials to the built-in ones; their paths count from the page that is showing. */
function resolveDialGaugeStyles(): void {
  const { CustomDialGaugeStyle: own } = globalThis as { CustomDialGaugeStyle?: Partial<DialStyles> | null };
  const { backgrounds, indicators } = DefaultDialGaugeStyle;
  // Object.assign changes the built-in table itself. An entry of the same name is replaced as a
  // whole and keeps nothing of the built-in one.
  dialGaugeStyles.backgrounds = Object.assign(backgrounds, withPaths(own?.backgrounds));
  dialGaugeStyles.indicators = Object.assign(indicators, withPaths(own?.indicators));
}

function withPaths<Kind extends DialIndicator>(records: Named<Kind> = {}): Named<Kind> {
  const resolve = (image: DialImage) => ({ ...image, source: buildRelativePath(image.source) });
  return Object.fromEntries(
    Object.entries(records).map(([name, record]) => [
      name,
      { ...record, images: record.images?.map(resolve) },
    ]),
  );
}

/** The name of the face: a needle without one gets that which goes with it. */
export function chooseFace(face: string, needle: string): string {
  // The built-in faces are part of the result, so an empty table means that nothing has been
  // resolved yet.
  if (!Object.keys(dialGaugeStyles.backgrounds).length) {
    resolveDialGaugeStyles();
  }
  const { indicatorToBackground } = DEFAULT_DIAL_GAUGE_BACKGROUND_INDICATOR_MAPS;
  // An unknown face with needleDark gives circleDark; if the needle is unknown too, it is
  // circleAntique.
  return has(dialGaugeStyles.backgrounds, face)
    ? face
    : has(indicatorToBackground, needle)
      ? indicatorToBackground[needle]
      : DEFAULT_DIAL_GAUGE_PROPERTIES.background;
}

/** The face and its needle. One with numbers of its own is for values from 0 to 100. */
export function chooseDial(
  face: string,
  needle: string,
  isPercent: boolean,
): { background: DialBackground; indicator: DialIndicator } {
  // This has to come first: the initial call puts other tables into dialGaugeStyles, and reading
  // them earlier would give the empty ones.
  const background = chooseFace(face, needle);
  const { backgrounds, indicators } = dialGaugeStyles;
  const { backgroundToIndicator } = DEFAULT_DIAL_GAUGE_BACKGROUND_INDICATOR_MAPS;
  const indicator = has(indicators, needle)
    ? needle
    : has(backgroundToIndicator, background)
      ? backgroundToIndicator[background]
      : DEFAULT_DIAL_GAUGE_PROPERTIES.indicator;
  const chosen = backgrounds[background];
  // With isPercent false, circleAntique gives the record of circleAntiqueCustom; a face without an
  // entry in unnumbered is used as it is.
  return {
    background: (!isPercent && unnumbered.get(chosen)) || chosen,
    indicator: indicators[indicator],
  };
}

/** Pages name the entries, so that what all objects have is none. */
function has(table: object, name: string): boolean {
  return Object.keys(table).includes(name);
}
