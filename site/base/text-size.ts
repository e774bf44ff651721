// Sets the CSS values by which windows are enlarged until their text is readable on a phone.

const TEXT_PIXELS = 16.5;

/** `scale` is the number of screen pixels per pixel of the stage. */
export function setTextSize(scale: number): void {
  const root = document.documentElement;
  root.style.setProperty('--fx', (TEXT_PIXELS / scale).toFixed(2));
  root.classList.toggle('vq-small', scale < 0.6);
}
