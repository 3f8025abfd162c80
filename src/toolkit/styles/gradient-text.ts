/*
 * Turns the text of a CSS linear gradient, or of the older progid filter, into a
 * HyvLinearGradient. The name in front picks one of two readers; both set the direction and then
 * hand their colour texts to one shared step, which fills in colours, alphas and ratios. Text of
 * another kind gives null, whereas a linear-gradient without stops still gives a gradient, with
 * its colours left unset.
 */
import { getAlpha } from '../colors/channels';
import { DEGREES_PER_RAD } from '../geometry/math';
import { type HyvCSSGradient, HyvLinearGradient } from './css-gradient';
import { parseBorderColor } from './text-values';

const functions = /^(?:(?:-webkit-|-moz-)?linear-gradient|progid:DXImageTransform\.Microsoft\.[gG]radient)/;
const anglePrefix = /^(\d+)(deg|g?rad)/i;
const sidePrefix = /^\s*(to\s+)?(?:(left|right|center)(?:\s+(?=top|bottom))?)?(top|bottom)?\s*,\s*/i;
/**
 * The rgb forms stand before the bare names, or "rgb" alone would match as a name. Matching whole
 * stops instead of splitting at commas keeps the commas inside rgb() together.
 */
const colorStop =
  /(?:#[\da-f]+|rgb\(\s*\d+(?:\s*,\s*\d+){2}\s*\)|rgba\(\s*\d+(?:\s*,\s*\d+){2}\s*,\s*\d+(?:\.\d+)?\s*\)|[a-z]+)(?:\s+\d+%)?/gi;

const degreesPerUnit = new Map([
  ['deg', 1],
  ['grad', 0.9],
  ['rad', DEGREES_PER_RAD],
]);
/** In degrees; the same side after "to" lies half a turn away. */
const sides = new Map([
  ['right', HyvLinearGradient.RIGHT],
  ['bottom', HyvLinearGradient.BOTTOM],
  ['left', HyvLinearGradient.LEFT],
  ['top', HyvLinearGradient.TOP],
]);
const corners = new Map([
  ['left top', HyvLinearGradient.TOP_LEFT],
  ['right top', HyvLinearGradient.TOP_RIGHT],
  ['left bottom', HyvLinearGradient.BOTTOM_LEFT],
  ['right bottom', HyvLinearGradient.BOTTOM_RIGHT],
]);

/** Null for everything that isn't a linear gradient. */
export function parseCSSGradient(text?: string | null): HyvLinearGradient | null {
  const trimmed = text?.trim() ?? '';
  const name = functions.exec(trimmed)?.[0];
  // An unclosed text such as "linear-gradient(top, red" is refused as a whole.
  if (!name || !trimmed.endsWith(')')) {
    return null;
  }
  const body = removeQuotes(trimmed.slice(name.length), '(', ')');
  return name.startsWith('progid') ? parseFilter(body) : parseLinearGradient(body);
}

/** Takes off one pair of quotes or brackets around the text. */
export function removeQuotes(text: string, open: string, close = open): string {
  const trimmed = text.trim();
  if (!trimmed.startsWith(open)) {
    return trimmed;
  }
  // Where both marks are the same, a lone opening one is found again at 0; the text is then kept
  // to its end.
  const end = trimmed.lastIndexOf(close);
  return trimmed.slice(1, end > 0 ? end : undefined);
}

function parseLinearGradient(body: string): HyvLinearGradient {
  const gradient = new HyvLinearGradient();
  const angle = anglePrefix.exec(body);
  const side = sidePrefix.exec(body);
  if (angle) {
    // "100grad" gives 100 * 0.9 = 90. The pattern takes units in either case, the map only in
    // lower case.
    gradient.setAngle(Number(angle[1]) * (degreesPerUnit.get(angle[2].toLowerCase()) ?? 1));
  } else if (side) {
    setSide(gradient, side[2], side[3], !!side[1]);
  }
  // The prefix has to go first, because a side such as "top" would match as a colour name.
  const stops = body.slice((angle ?? side)?.[0].length ?? 0).match(colorStop);
  if (stops) {
    setStops(gradient, stops);
  }
  return gradient;
}

function setSide(
  gradient: HyvLinearGradient,
  horizontal: string | undefined,
  vertical: string | undefined,
  reverse: boolean,
): void {
  // A missing part becomes the word "undefined", which no corner contains, so a single side falls
  // through to the angles.
  const corner = corners.get(`${horizontal} ${vertical}`);
  const angle = sides.get(vertical ?? horizontal ?? '');
  if (corner) {
    // Opposite corners add up to five.
    gradient.setDirection(reverse ? 5 - corner : corner);
  } else if (angle !== undefined) {
    // "to bottom" gives (90 + 180) % 360 = 270, the same as "top".
    gradient.setAngle(reverse ? (angle + 180) % 360 : angle);
  }
}

function setStops(gradient: HyvCSSGradient, stops: string[]): void {
  const colors: string[] = [];
  const places = stops.map((stop) => {
    const rest = parseBorderColor(stop, colors).trim();
    return rest.endsWith('%') ? Number.parseFloat(rest) / 100 : null;
  });
  // One placed stop is enough to keep the places as written: "red, blue 80%" gives [null, 0.8].
  const placed = places.some((place) => place !== null);
  gradient.setColors(colors);
  gradient.setAlphas(colors.map(getAlpha));
  gradient.setRatios(placed ? places : spread(stops.length));
}

function spread(count: number): number[] {
  // Three stops give 0, 0.5 and 1; a single one would divide zero by zero.
  return count > 1 ? Array.from({ length: count }, (_, i) => i / (count - 1)) : [0];
}

/** The older form names a first and a last colour. */
function parseFilter(body: string): HyvLinearGradient {
  const pairs = body.split(',').map((piece) => piece.trim().split('='));
  const values = new Map(
    pairs.filter(({ length }) => length === 2).map(([key, value]) => [key.trim(), value]),
  );
  const gradient = new HyvLinearGradient();
  gradient.setAngle(values.get('GradientType') === '1' ? HyvLinearGradient.LEFT : HyvLinearGradient.TOP);
  // A missing colour adds nothing to the list, so a filter with only a start colour has one stop.
  const colors = ['startColorstr', 'endColorstr'].flatMap((key) => values.get(key) ?? []);
  setStops(
    gradient,
    colors.map((color) => removeQuotes(color, "'")),
  );
  return gradient;
}
