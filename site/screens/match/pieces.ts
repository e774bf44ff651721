import './pieces.css';
import { el } from '../../base/dom.ts';

const FADE_MS = 420;
const GLIDE_MS = 320;

interface Position {
  x: number;
  y: number;
  /** How far in front it stands. */
  z: number;
}

interface LayerOptions {
  host: HTMLElement;
  /** Puts the picture of this kind into the piece. */
  draw(piece: HTMLElement, kind: string): void;
  /** Where a piece lies in the host: its spot, its place in the stack there and the stack's size. */
  at(spot: number, nth: number, count: number): Position;
  /** Several pieces may stand on a spot, as checkers do; else a move takes what stood there. */
  stacks?: boolean;
}

/**
 * The pieces on a board. Events move them, so that the eye can follow; `match` then makes them
 * agree with the game, whatever the events have missed.
 */
export function pieceLayer({ host, draw, at, stacks = false }: LayerOptions) {
  /** By spot, the lowest first. */
  const pieces = new Map<number, HTMLElement[]>();
  const on = (spot: number) => pieces.get(spot) ?? [];

  const put = (piece: HTMLElement, { x, y, z }: Position) => {
    piece.style.translate = `${x}px ${y}px`;
    piece.style.zIndex = String(z);
  };

  const arrange = (spot: number) => {
    const stack = on(spot);
    for (const [nth, piece] of stack.entries()) put(piece, at(spot, nth, stack.length));
  };

  const picture = (piece: HTMLElement, kind: string) => {
    if (piece.dataset.kind === kind) return;
    piece.dataset.kind = kind;
    draw(piece, kind);
  };

  /** Takes the uppermost piece, or the uppermost of a kind, off its spot. */
  const lift = (spot: number, kind?: string): HTMLElement | undefined => {
    const stack = on(spot);
    const nth = kind ? stack.findLastIndex(each => each.dataset.kind === kind) : stack.length - 1;
    const [piece] = nth < 0 ? [] : stack.splice(nth, 1);
    return piece;
  };

  const take = (spot: number, kind?: string) => {
    const piece = lift(spot, kind);
    if (!piece) return;
    arrange(spot);
    piece.classList.add('gone');
    setTimeout(() => piece.remove(), FADE_MS);
  };

  const add = (spot: number, kind: string) => {
    const piece = el('div', { class: 'piece' });
    picture(piece, kind);
    pieces.set(spot, [...on(spot), piece]);
    host.append(piece);
  };

  return {
    /** The uppermost piece there. */
    at: (spot: number) => on(spot).at(-1),
    take,
    clear() {
      for (const piece of [...pieces.values()].flat()) piece.remove();
      pieces.clear();
    },
    /** The uppermost piece, or the uppermost of a kind, glides there. */
    move(from: number, to: number, kind?: string) {
      const piece = lift(from, kind);
      if (!piece) return;
      if (!stacks) take(to);
      pieces.set(to, [...on(to), piece]);
      piece.classList.add('glides');
      arrange(from);
      arrange(to);
      setTimeout(() => piece.classList.remove('glides'), GLIDE_MS);
    },
    /** Shows another kind from now on, such as a promoted pawn. */
    change(spot: number, kind: string) {
      const piece = on(spot).at(-1);
      if (piece) picture(piece, kind);
    },
    /** Lets a piece stand elsewhere until the game has answered. */
    lean(spot: number, elsewhere: number) {
      const piece = on(spot).at(-1);
      const nth = stacks ? on(elsewhere).length : 0;
      if (piece) put(piece, at(elsewhere, nth, nth + 1));
    },
    /** Puts every piece where it belongs: back, or anew after the board was turned. */
    settle() {
      for (const spot of pieces.keys()) arrange(spot);
    },
    /** The kinds by spot: one, none as an empty text, or a stack from the lowest up. */
    match(kinds: readonly (string | readonly string[])[]) {
      for (const [spot, kind] of kinds.entries()) {
        const wanted = typeof kind === 'string' ? [kind].filter(Boolean) : kind;
        const before = on(spot).length;
        while (on(spot).length > wanted.length) on(spot).pop()?.remove();
        for (const [nth, piece] of on(spot).entries())
          if (!piece.classList.contains('glides')) picture(piece, wanted[nth]);
        for (const more of wanted.slice(on(spot).length)) add(spot, more);
        if (before !== wanted.length) arrange(spot);
      }
    },
  };
}
