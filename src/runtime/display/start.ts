import { registerPageTransitions } from '../transitions/page-transitions';
import { agent } from './agent';

/** What the page needs from the start. */
export function startPageRuntime(): void {
  // The skins style by the web view's kind.
  const kind = ['zux', agent.type, agent.subtype].filter(Boolean).join('-');
  document.documentElement.classList.add(kind.toLowerCase());
  registerPageTransitions();
  // Some web views give pressed looks only to pages that listen to touches.
  document.body.addEventListener('touchmove', () => undefined, { passive: true });
}
