// What nobody sees or hears at first waits until the page stands, so that one can play sooner.

let stands: () => void;
const standing = new Promise<void>(done => {
  stands = done;
});

/** Told by the curtain when the page can be seen. */
export const pageStands = (): void => stands();

const loaded = (): void => {
  if (!document.getElementById('vqFx')) stands();
};
if (document.readyState === 'complete') loaded();
else addEventListener('load', loaded, { once: true });

/** Safari knows no idle times; there a short pause lets the first frames pass. */
const inIdleTime = (run: () => void): void => {
  if (typeof requestIdleCallback === 'function') requestIdleCallback(run, { timeout: 1000 });
  else setTimeout(run, 60);
};

/** Runs this once the page stands and has nothing better to do. */
export const whenIdle = (run: () => void): void => void standing.then(() => inIdleTime(run));
