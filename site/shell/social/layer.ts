import { byId, el } from '../../base/dom.ts';
import { trapFocus } from '../focus.ts';
import { blockGameKeys, closeOnBackground, type Shown, showWindow } from '../window.ts';

// All social windows are in one layer. A new window replaces the others; cards and questions open
// on top of them.

type Content = Node | string | false | null | undefined;

let layer: HTMLElement | undefined;
const shown = new Set<Pick<Shown, 'close'>>();

function layerOn(host?: Element | null): HTMLElement {
  if (!layer?.isConnected) {
    layer = el('div', { class: 'soc-layer' });
    (host ?? byId('stage') ?? document.body).append(layer);
  }
  return layer;
}

interface Options {
  /** Additional CSS classes of the window's panel. */
  panel?: string;
  onClose?(): void;
}

/** Opens a window on top of the others in the layer. */
export function addCard(
  host: Element | null | undefined,
  title: string,
  content: Content[],
  { panel = '', onClose }: Options = {},
): Shown {
  const card = showWindow(layerOn(host), {
    name: 'soc-window',
    panel: `soc-panel ${panel}`,
    title,
    content,
    onClose() {
      shown.delete(card);
      onClose?.();
    },
  });
  shown.add(card);
  return card;
}

export function closeAll(): void {
  for (const each of [...shown].reverse()) each.close();
}

/** Closes all windows in the layer and opens a new one. */
export function dialog(...args: Parameters<typeof addCard>): Shown {
  closeAll();
  return addCard(...args);
}

// Texts that a window shows while it is loading, and after an error.

export const loading = (): HTMLElement => el('p', { class: 'soc-wait' }, 'Se încarcă…');

export const failure = (error: unknown): HTMLElement =>
  el('p', { class: 'soc-wait error-text', role: 'alert' }, (error as Error).message);

/** Asks for confirmation before something is deleted. Resolves to true if the player confirms. */
function confirmBox(...question: Content[]): Promise<boolean> {
  return new Promise(done => {
    const asked = { close: () => answer(false) };
    const answer = (sure: boolean) => {
      shown.delete(asked);
      box.remove();
      release();
      done(sure);
    };
    const no = el(
      'button',
      { type: 'button', class: 'button alt', onClick: () => answer(false) },
      'NU',
    );
    const yes = el(
      'button',
      { type: 'button', class: 'button danger', onClick: () => answer(true) },
      'DA, ȘTERGE',
    );
    const box = el(
      'div',
      {
        class: 'overlay shell',
        role: 'alertdialog',
        'aria-modal': 'true',
        'aria-label': 'EȘTI SIGUR?',
      },
      el(
        'section',
        { class: 'panel question soc-panel' },
        el('h2', { class: 'title' }, 'EȘTI SIGUR?'),
        el('p', {}, ...question),
        el('div', { class: 'choices' }, no, yes),
      ),
    );
    closeOnBackground(box, asked.close);
    blockGameKeys(box);
    layerOn().append(box);
    shown.add(asked);
    const release = trapFocus(box, asked.close);
    setTimeout(() => no.focus({ preventScroll: true }), 30);
  });
}

export const sureToRemove = (name?: string): Promise<boolean> =>
  confirmBox(
    'Ești sigur că vrei să-l ștergi pe ',
    name ? el('b', { 'data-noi18n': true }, name) : 'acest jucător',
    ' din prieteni?',
  );
