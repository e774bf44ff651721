import { need } from '../../base/dom.ts';

/**
 * Second of the clip at which the croupier has let go of the ball. From then on, the animated wheel
 * shows it.
 */
const END_S = 2;
/** After this time, a clip that has stalled is stopped. */
const GIVE_UP_MS = END_S * 1000 + 1200;
/** Time until the clip has faded out and can be paused. */
const GONE_MS = 450;

/**
 * Returns a function that plays the clip of the croupier throwing the ball. The round never waits
 * for the clip.
 */
export function croupierClip(): () => void {
  const stage = need('stage');
  const video = need<HTMLVideoElement>('rVid');
  let late: ReturnType<typeof setTimeout> | undefined;
  let gone: ReturnType<typeof setTimeout> | undefined;
  let frame = 0;

  function end(): void {
    clearTimeout(late);
    cancelAnimationFrame(frame);
    stage.classList.remove('clip');
    gone = setTimeout(() => video.pause(), GONE_MS);
  }

  function watch(): void {
    if (video.ended || video.currentTime >= END_S) end();
    else frame = requestAnimationFrame(watch);
  }

  return () => {
    if (video.readyState < HTMLMediaElement.HAVE_CURRENT_DATA) return;
    clearTimeout(late);
    clearTimeout(gone);
    cancelAnimationFrame(frame);
    video.currentTime = 0;
    video.playbackRate = 1;
    stage.classList.add('clip');
    video.play().catch(end);
    frame = requestAnimationFrame(watch);
    late = setTimeout(end, GIVE_UP_MS);
  };
}
