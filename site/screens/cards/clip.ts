// Plays film clips at the live tables. Under each clip lies a still picture that matches its first
// and last frame, so a clip that can't play is simply skipped.

interface ClipPart {
  /** Playback ends at this second of the clip. */
  until: number;
  /** Playback speed; 1 is the speed at which the clip was filmed. */
  rate?: number;
  /** Runs a function at this second of the clip, for example when the dealer puts down a card. */
  at?: { second: number; run(): void };
  /** Shows or hides the clip over its still picture. */
  show(on: boolean): void;
  /** Duration of the fade-out; the clip keeps playing meanwhile. */
  fadeMs?: number;
  /** A stalled clip is ended this long after its regular end. */
  stallMs?: number;
}

const runs = new WeakMap<HTMLVideoElement, number>();

/**
 * Plays the clip from its beginning up to `until`. Resolves at the end, or at once if the clip
 * hasn't loaded.
 */
export async function playClip(
  video: HTMLVideoElement | null | undefined,
  { until, rate = 1, at, show, fadeMs = 0, stallMs = 1500 }: ClipPart,
): Promise<void> {
  let waiting = at?.run;
  const moment = () => {
    waiting?.();
    waiting = undefined;
  };
  if (!video || video.readyState < HTMLMediaElement.HAVE_CURRENT_DATA) return moment();

  const run = (runs.get(video) ?? 0) + 1;
  runs.set(video, run);
  video.currentTime = 0;
  video.playbackRate = rate;
  show(true);
  await new Promise<void>(end => {
    const timer = setTimeout(end, (until / rate) * 1000 + stallMs);
    const watch = () => {
      if (at && video.currentTime >= at.second) moment();
      const plays = !video.paused && !video.ended;
      if (plays && video.currentTime < until) return void requestAnimationFrame(watch);
      clearTimeout(timer);
      end();
    };
    video.play().then(watch, () => {
      clearTimeout(timer);
      end();
    });
  });
  moment();
  show(false);
  setTimeout(() => {
    if (runs.get(video) === run) video.pause(); // unless the clip has been started again
  }, fadeMs);
}
