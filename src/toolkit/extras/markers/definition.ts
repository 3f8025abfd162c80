import { HUMAN_CMDS, HyvRectangle } from '../../../toolkit';
import { HyvPropMap } from '../prop-map';

/** One element of a custom marker's description: a path, or a gradient for the paths. */
export class HyvMarkerDefElem extends HyvPropMap {
  static readonly ATTR_SHAPE = 'shape';
  static readonly ATTR_FILL_COLOR = 'fc';
  static readonly ATTR_FILL_PATTERN = 'fp';
  static readonly ATTR_FILL_GRADIENT = 'fg';
  static readonly ATTR_BORDER_COLOR = 'bc';
  static readonly ATTR_LINE_WIDTH = 'lw';
  static readonly ATTR_DATA = 'd';
  static readonly ATTR_POINTS = 'p';
  static readonly ATTR_ANGLES = 'ang';
  static readonly ATTR_CLOSURE_TYPE = 'ct';
  static readonly ATTR_TRANSFORM = 'transform';
  static readonly ATTR_FILL_GRAD_STOPS = 'p';
  static readonly ATTR_FILL_GRAD_COLORS = 'c';
  static readonly ATTR_FILL_GRAD_BOUNDS = 'b';
  static readonly ATTR_FILL_GRAD_DIR = 'dir';
  static readonly ATTR_FILL_GRAD_CX = 'cx';
  static readonly ATTR_FILL_GRAD_CY = 'cy';
  static readonly ATTR_FILL_GRAD_RADIUS = 'r';
  static readonly ATTR_FILL_GRAD_RADIUSX = 'rx';
  static readonly ATTR_FILL_GRAD_RADIUSY = 'ry';

  getText(name: string): string | null {
    return (this.getProperty(name) as string | undefined) || null;
  }

  getGradColors(): string[] | null {
    return this.getText(HyvMarkerDefElem.ATTR_FILL_GRAD_COLORS)?.split(',') ?? null;
  }

  getGradStops(): number[] | null {
    return this.__getNumbers(HyvMarkerDefElem.ATTR_FILL_GRAD_STOPS);
  }

  getGradBounds(): number[] | null {
    return this.__getNumbers(HyvMarkerDefElem.ATTR_FILL_GRAD_BOUNDS);
  }

  private __getNumbers(name: string): number[] | null {
    return this.getText(name)?.split(',').map(Number.parseFloat) ?? null;
  }

  getGradDir(): string | null {
    return this.getText(HyvMarkerDefElem.ATTR_FILL_GRAD_DIR);
  }

  getGradCx(): string | null {
    return this.getText(HyvMarkerDefElem.ATTR_FILL_GRAD_CX);
  }

  getGradCy(): string | null {
    return this.getText(HyvMarkerDefElem.ATTR_FILL_GRAD_CY);
  }

  getGradRadius(): string | null {
    return this.getText(HyvMarkerDefElem.ATTR_FILL_GRAD_RADIUS);
  }

  getGradRadiusX(): string | null {
    return this.getText(HyvMarkerDefElem.ATTR_FILL_GRAD_RADIUSX);
  }

  getGradRadiusY(): string | null {
    return this.getText(HyvMarkerDefElem.ATTR_FILL_GRAD_RADIUSY);
  }
}

/** A marker that a map's description draws itself. */
export class HyvMarkerDef extends HyvPropMap {
  static readonly MARKER_DEF = 'markerDef';
  static readonly MARKER_DEF_CIRCLE = 'c';
  static readonly MARKER_DEF_ELLIPSE = 'o';
  static readonly MARKER_DEF_LINE = 'l';
  static readonly MARKER_DEF_PATH = 'p';
  static readonly MARKER_DEF_POLYGON = 'pg';
  static readonly MARKER_DEF_POLYLINE = 'pl';
  static readonly MARKER_DEF_RECT = 'r';
  static readonly HUMAN_CMDS = HUMAN_CMDS;

  getElements(): HyvMarkerDefElem[] | null {
    return (this.getProperty('elements') as HyvMarkerDefElem[] | undefined) ?? null;
  }

  addElement(element: HyvMarkerDefElem): void {
    this.setProperty('elements', [...(this.getElements() ?? []), element]);
  }

  /** The box that the description gives, which saves measuring. */
  getDimensions(): HyvRectangle | null {
    const [x, y, w, h] = ['dx', 'dy', 'dw', 'dh'].map((name) => this.getProperty(name));
    return w && h ? new HyvRectangle(Number(x), Number(y), Number(w), Number(h)) : null;
  }
}
