import { HyvAgent } from '../../toolkit';

export function isFilterSupported(): boolean {
  const agent = HyvAgent.getAgent();
  return agent.getPlatform() !== HyvAgent.IE_PLATFORM && (!agent.isWebkit() || agent.isChrome());
}

export function isStrokeTimeoutRequired(): boolean {
  return HyvAgent.getAgent().isChrome();
}
