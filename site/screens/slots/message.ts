import { need } from '../../base/dom.ts';

/** The time that players need to read a message. */
const READING_MS = 2000;

let readAt = 0;
let timer: ReturnType<typeof setTimeout> | undefined;

function write(text: string, look: string, readingMs: number): void {
  clearTimeout(timer);
  const line = need('msg');
  line.textContent = text;
  line.className = look;
  readAt = performance.now() + readingMs;
}

/** Writes what has happened to the message line; an emphasised message stands out. */
export const msg = (text: string, emphasised = false): void =>
  write(text, emphasised ? 'banner msg big' : 'banner msg', READING_MS);

/** Writes what the player can do now. The next spin replaces this text at once. */
export const hint = (text: string): void => write(text, 'banner msg', 0);

/**
 * Writes a hint, or clears the line, once the player has had time to read the last message: the
 * next spin may start right after it.
 */
export function nextHint(text = ''): void {
  clearTimeout(timer);
  timer = setTimeout(hint, readAt - performance.now(), text);
}

/** Opens a window with one button, which closes it and then calls `next`. */
export function showModal(title: string, text: string, button = 'OK', next?: () => void): void {
  const modal = need('modal');
  const ok = need<HTMLButtonElement>('mBtn');
  need('mTitle').textContent = title;
  need('mText').textContent = text;
  ok.textContent = button;
  ok.onclick = () => {
    ok.onclick = null;
    modal.hidden = true;
    next?.();
  };
  modal.hidden = false;
}
