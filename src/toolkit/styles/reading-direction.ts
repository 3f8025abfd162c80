import { HyvAgent } from '../agent/agent';

export function isLocaleR2L(): boolean {
  return HyvAgent.getAgent().isRightToLeft();
}
