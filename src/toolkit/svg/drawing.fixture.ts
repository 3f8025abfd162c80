import { HyvSvgContext } from './context';
import { createSvgDocument } from './svg-utils';

/** A component's element on the page with an empty drawing in it, as the bridge makes them. */
export function createDrawing(id = 'chart', width = 400, height = 300): HyvSvgContext {
  const component = document.createElement('div');
  component.style.cssText = `position: relative; width: ${width}px; height: ${height}px`;
  const root = createSvgDocument(`${id}_svg`);
  component.append(root);
  document.body.append(component);
  return new HyvSvgContext(root);
}
