import type { HyvContext } from '../context/context';
import type { HyvContainer } from '../display/container';
import { _setDimForced } from '../display/measure';
import { HyvPath } from '../shapes/path';
import { HUMAN_BOX, HUMAN_CMDS } from './human-figure';

/** What markers are drawn after: never on the stage, one for each stage and name. */
const templates = new Map<string, Map<string, HyvContainer>>();

export function getMarkerList(stageId: string): Map<string, HyvContainer> {
  let list = templates.get(stageId);
  if (!list) {
    list = new Map();
    templates.set(stageId, list);
  }
  return list;
}

export function getListOf(context: HyvContext): Map<string, HyvContainer> {
  return getMarkerList(context.getStage().getId() ?? '');
}

export function clearCached(context: HyvContext): void {
  templates.delete(context.getStage().getId() ?? '');
}

export function getCustomMarkerInfo(context: HyvContext, id: unknown): HyvContainer | undefined {
  return getListOf(context).get(id as string);
}

export function getBuiltinMarkerInfo(context: HyvContext, name: string): HyvContainer {
  const list = getListOf(context);
  let figure = list.get(name);
  if (!figure) {
    figure = new HyvPath(context, HUMAN_CMDS, 'hyvHuman');
    _setDimForced(figure, HUMAN_BOX);
    list.set(name, figure);
  }
  return figure;
}
