// Filmed moments of the live tables. Under each clip lies the still picture that it begins and
// ends with, so a clip that cannot play is simply left out.

interface ClipPart {
  /** Second of the clip at which the part ends. */
  until: number;
  /** 1 is the speed at which it was filmed. */
  rate?: number;
  /** What happens on the table at a second of the clip, such as a card that is laid down. */
  at?: { second: number; run(): void };
  /** Shows or hides the clip over its still picture. */
  show(on: boolean): void;
  /** How long it takes to fade out; the picture runs on meanwhile. */
  fadeMs?: number;
  /** A clip that stalls ends so many ms after its time. */
  spareMs?: number;
}

const runs = new WeakMap<HTMLVideoElement, number>();

/** Plays one part from the clip's beginning; resolves when it is over, at once without a clip. */
export async function playClip(
  video: HTMLVideoElement | null | undefined,
  { until, rate = 1, at, show, fadeMs = 0, spareMs = 1500 }: ClipPart,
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
    const timer = setTimeout(end, (until / rate) * 1000 + spareMs);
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
    if (runs.get(video) === run) video.pause(); // unless it plays again by now
  }, fadeMs);
}
