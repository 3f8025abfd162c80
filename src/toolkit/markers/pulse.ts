import { HyvAnimator } from '../animation/animator';
import { HyvCustomAnimation } from '../animation/effects/base-animation';
import { HyvSequentialPlayable } from '../animation/groups';
import { wantsStillness } from '../animation/scheduled';
import type { HyvShape } from '../shapes/shape';

interface Pulsing extends HyvShape {
  GetStrokeWidth(): number;
  SetStrokeWidth(width: number): void;
}

/**
 * Lets the outline swell and shrink until the answer is called, or the marker has left its stage. For users who want no
 * motion it would flicker instead.
 */
export function startPulse(marker: Pulsing): () => void {
  const context = marker.getContext();
  const width = marker.GetStrokeWidth();
  let beat: HyvSequentialPlayable | undefined;

  const swell = (to: number) => {
    const animation = new HyvCustomAnimation(context, null, 1);
    const { GetStrokeWidth, SetStrokeWidth } = marker;
    animation.getAnimator().addProp(HyvAnimator.TYPE_NUMBER, marker, GetStrokeWidth, SetStrokeWidth, to);
    return animation;
  };
  const play = () => {
    if (!wantsStillness() && marker.getPathToStage().includes(context.getStage())) {
      beat = new HyvSequentialPlayable(context, [swell(3 * width), swell(width)]);
      beat.setOnEnd(play);
      beat.play();
    } else {
      forget();
    }
  };
  const stop = () => {
    forget();
    beat?.setOnEnd(null);
    beat?.stop();
  };
  const forget = context.__onRelease(stop);
  play();
  return stop;
}
