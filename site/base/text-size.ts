// Windows read these values and grow until their text is readable on a phone.

const TEXT_PIXELS = 16.5;

/** `scale`: how many screen pixels one stage point takes. */
export function growTexts(scale: number): void {
  const root = document.documentElement;
  root.style.setProperty('--fx', (TEXT_PIXELS / scale).toFixed(2));
  root.classList.toggle('vq-small', scale < 0.6);
}
