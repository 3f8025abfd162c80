import type { DrawnNode, Probes, Styles } from '../component-node';
import { getOption, type LabelPath, type OptionPath, setOption } from '../options';
import { buildCssStyleString } from './text-style';

/** Reads the style sheets into the options; the element must be in the document. */
export function setCssBasedProperties(element: HTMLElement, node: DrawnNode): void {
  const styles: Styles = { 'plotArea.backgroundColor': getComputedStyle(element).backgroundColor };
  for (const [name, read] of Object.entries(node._kind.probes)) {
    const probe = element.querySelector<HTMLElement>(`:scope > .${name}`);
    Object.assign(styles, probe && read(probe, node));
  }
  for (const [path, value] of Object.entries(styles)) {
    if (value !== '') {
      setOption(node, path as OptionPath, value);
    }
  }
  node._stylesResolved = true;
}

/** The font and the colour, with what the tag itself says of them over these. */
export function text(path: OptionPath, label?: LabelPath): Probes[string] {
  return (probe, node) => {
    const own = label && getOption(node, `${label}._labelStyle`);
    return { [path]: mergeOptionsAndDivStyle(probe, own ? String(own) : '') };
  };
}

/** The probe's style as it is with these declarations over it. */
function mergeOptionsAndDivStyle(probe: HTMLElement, extra: string): string {
  if (!extra) {
    // Each style that is written has the web view reckon the page's styles again.
    return buildCssStyleString(probe);
  }
  const own = probe.style.cssText;
  probe.style.cssText = `${own};${extra}`;
  const style = buildCssStyleString(probe);
  probe.style.cssText = own;
  return style;
}
