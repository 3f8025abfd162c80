/** Hue in degrees, saturation and value in percent; greys have no hue. */
export interface Hsv {
  h?: number;
  s: number;
  v: number;
}

export interface Rgb {
  r: number;
  g: number;
  b: number;
}

export function rgb2hsv(red: number, green: number, blue: number): Hsv {
  // Divided first, since some hues come out otherwise from whole numbers.
  const r = red / 255;
  const g = green / 255;
  const b = blue / 255;
  const min = Math.min(r, g, b);
  const max = Math.max(r, g, b);
  if (min === max) {
    return { s: 0, v: 100 * max };
  }
  const [sector, distance] = r === min ? [3, g - b] : g === min ? [5, b - r] : [1, r - g];
  return {
    h: Math.floor(60 * (sector - distance / (max - min))) % 360,
    s: Math.floor((100 * (max - min)) / max),
    v: Math.floor(100 * max),
  };
}

export function hsv2rgb(hue: number | undefined, saturation: number, value: number): Rgb {
  if (value === 0) {
    return { r: 0, g: 0, b: 0 };
  }
  const s = saturation / 100;
  const v = value / 100;
  const turn = ((hue ?? Number.NaN) % 360) / 60;
  const sector = Math.floor(turn);
  const fraction = turn - sector;
  const p = v * (1 - s);
  const q = v * (1 - s * fraction);
  const t = v * (1 - s * (1 - fraction));
  const bySector = [
    [v, t, p],
    [q, v, p],
    [p, v, t],
    [p, q, v],
    [t, p, v],
    [v, p, q],
  ];
  const [r, g, b] = (bySector[sector] ?? [Number.NaN, Number.NaN, Number.NaN]).map((channel) =>
    Math.floor(channel * 255),
  );
  return { r, g, b };
}
