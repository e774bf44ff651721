import { need } from '../../base/dom.ts';

/** Writes the message line; an emphasised message stands out. */
export function msg(text = '', emphasised = false): void {
  const line = need('msg');
  line.textContent = text;
  line.className = emphasised ? 'banner msg big' : 'banner msg';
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
