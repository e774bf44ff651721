import { need } from '../../base/dom.ts';

/** The croupier has let go of the ball: from here on the animated wheel shows it. */
const END_S = 2;
/** A clip that stalls is given up. */
const GIVE_UP_MS = END_S * 1000 + 1200;
/** It has faded away by then. */
const GONE_MS = 450;

/** Answers what plays the clip of the croupier who throws the ball. The round never waits for it. */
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
