// Delays work that isn't needed at first, such as loading sounds, until the page is visible. The
// game can then be played sooner.

let stands: () => void;
const standing = new Promise<void>(done => {
  stands = done;
});

/** Called when the curtain (the overlay that hides a loading page) opens. */
export const pageStands = (): void => stands();

const loaded = (): void => {
  if (!document.getElementById('vqFx')) stands();
};
if (document.readyState === 'complete') loaded();
else addEventListener('load', loaded, { once: true });

/** Safari has no `requestIdleCallback`; a short delay lets it draw the first frames. */
const inIdleTime = (run: () => void): void => {
  if (typeof requestIdleCallback === 'function') requestIdleCallback(run, { timeout: 1000 });
  else setTimeout(run, 60);
};

/** Runs a function when the page is visible and the browser is idle. */
export const whenIdle = (run: () => void): void => void standing.then(() => inIdleTime(run));
