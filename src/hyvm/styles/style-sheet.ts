import { type DrawnNode, getOption, type Probes, setOption } from '../component-node';
import { buildCssStyleString } from './text-style';

/** Reads the style sheets into the options; the element must be in the document. */
export function setCssBasedProperties(element: HTMLElement, node: DrawnNode): void {
  const set = (path: string, value: string | boolean) => {
    if (value !== '') {
      setOption(node, path, value);
    }
  };
  set('plotArea.backgroundColor', getComputedStyle(element).backgroundColor);
  for (const [name, read] of Object.entries(node._kind.probes)) {
    const probe = element.querySelector<HTMLElement>(`:scope > .${name}`);
    for (const [path, value] of Object.entries(probe ? read(probe, node) : {})) {
      set(path, value);
    }
  }
  node._stylesResolved = true;
}

/** The font and the colour, with what the tag itself says of them over these. */
export function text(path: string, ownPath?: string): Probes[string] {
  return (probe, node) => {
    const own = ownPath && getOption(node, ownPath);
    return { [path]: _mergeOptionsAndDivStyle(probe, own ? String(own) : '') };
  };
}

/** The probe's style as it is with these declarations over it. */
function _mergeOptionsAndDivStyle(probe: HTMLElement, extra: string): string {
  const own = probe.style.cssText;
  probe.style.cssText = `${own};${extra}`;
  const style = buildCssStyleString(probe);
  probe.style.cssText = own;
  return style;
}
