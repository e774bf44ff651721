// Runs work that isn't urgent, such as loading sounds, only after the page has loaded and its
// curtain (the overlay that hides a loading page) has opened. The game can then be played sooner.

let setVisible: () => void;
const pageVisible = new Promise<void>(done => {
  setVisible = done;
});

/** Called when the curtain opens. */
export const notifyPageVisible = (): void => setVisible();

const loaded = (): void => {
  if (!document.getElementById('vqFx')) setVisible();
};
if (document.readyState === 'complete') loaded();
else addEventListener('load', loaded, { once: true });

export const whenVisible = (run: () => void): void => void pageVisible.then(run);

/** Safari has no `requestIdleCallback`; a short delay lets it draw the first frames. */
const inIdleTime = (run: () => void): void => {
  if (typeof requestIdleCallback === 'function') requestIdleCallback(run, { timeout: 1000 });
  else setTimeout(run, 60);
};

/** Runs a function when the page is visible and the browser is idle. */
export const whenIdle = (run: () => void): void => whenVisible(() => inIdleTime(run));
