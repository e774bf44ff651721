import './pieces.css';
import { el } from '../../base/dom.ts';

const FADE_MS = 420;
const GLIDE_MS = 320;

interface Position {
  x: number;
  y: number;
  /** The CSS `z-index`. */
  z: number;
}

interface LayerOptions {
  host: HTMLElement;
  /** Draws the picture of this kind of piece into the element. */
  draw(piece: HTMLElement, kind: string): void;
  /**
   * Returns a piece's position in the host. `field` is the index of a field on the board, `nth` the
   * piece's index in the stack there, `count` the size of the stack.
   */
  at(field: number, nth: number, count: number): Position;
  /**
   * Whether a field can hold several pieces, as in backgammon. If not, a moved piece captures the
   * one on its target field.
   */
  stacks?: boolean;
}

/**
 * Draws the pieces on a board. Events animate single moves; afterwards `syncTo` corrects the pieces
 * to the game's state, in case an event was missed.
 */
export function pieceLayer({ host, draw, at, stacks = false }: LayerOptions) {
  /** The pieces on each field, from the bottom of the stack to the top. */
  const pieces = new Map<number, HTMLElement[]>();
  const on = (field: number) => pieces.get(field) ?? [];

  const put = (piece: HTMLElement, { x, y, z }: Position) => {
    piece.style.translate = `${x}px ${y}px`;
    piece.style.zIndex = String(z);
  };

  const arrange = (field: number) => {
    const stack = on(field);
    for (const [nth, piece] of stack.entries()) put(piece, at(field, nth, stack.length));
  };

  const picture = (piece: HTMLElement, kind: string) => {
    if (piece.dataset.kind === kind) return;
    piece.dataset.kind = kind;
    draw(piece, kind);
  };

  /** Removes the top piece, or the top piece of one kind, from a field and returns it. */
  const takeTop = (field: number, kind?: string): HTMLElement | undefined => {
    const stack = on(field);
    const nth = kind ? stack.findLastIndex(each => each.dataset.kind === kind) : stack.length - 1;
    const [piece] = nth < 0 ? [] : stack.splice(nth, 1);
    return piece;
  };

  const take = (field: number, kind?: string) => {
    const piece = takeTop(field, kind);
    if (!piece) return;
    arrange(field);
    piece.classList.add('gone');
    setTimeout(() => piece.remove(), FADE_MS);
  };

  const add = (field: number, kind: string) => {
    const piece = el('div', { class: 'piece' });
    picture(piece, kind);
    pieces.set(field, [...on(field), piece]);
    host.append(piece);
  };

  return {
    /** Returns the top piece on a field. */
    at: (field: number) => on(field).at(-1),
    take,
    clear() {
      for (const piece of [...pieces.values()].flat()) piece.remove();
      pieces.clear();
    },
    /** Moves the top piece, or the top piece of one kind, to another field with an animation. */
    move(from: number, to: number, kind?: string) {
      const piece = takeTop(from, kind);
      if (!piece) return;
      if (!stacks) take(to);
      pieces.set(to, [...on(to), piece]);
      piece.classList.add('glides');
      arrange(from);
      arrange(to);
      setTimeout(() => piece.classList.remove('glides'), GLIDE_MS);
    },
    /** Changes the kind of a field's top piece, as when a pawn is promoted. */
    change(field: number, kind: string) {
      const piece = on(field).at(-1);
      if (piece) picture(piece, kind);
    },
    /** Shows the top piece on another field while the move is being sent; `settle` puts it back. */
    preview(field: number, elsewhere: number) {
      const piece = on(field).at(-1);
      const nth = stacks ? on(elsewhere).length : 0;
      if (piece) put(piece, at(elsewhere, nth, nth + 1));
    },
    /**
     * Puts every piece at its proper position again, after `preview` or after the board was turned.
     */
    settle() {
      for (const field of pieces.keys()) arrange(field);
    },
    /**
     * Corrects the pieces to the game's state. Each field has one kind, an empty string, or a stack
     * from bottom to top.
     */
    syncTo(kinds: readonly (string | readonly string[])[]) {
      for (const [field, kind] of kinds.entries()) {
        const wanted = typeof kind === 'string' ? [kind].filter(Boolean) : kind;
        const before = on(field).length;
        while (on(field).length > wanted.length) on(field).pop()?.remove();
        for (const [nth, piece] of on(field).entries())
          if (!piece.classList.contains('glides')) picture(piece, wanted[nth]);
        for (const more of wanted.slice(on(field).length)) add(field, more);
        if (before !== wanted.length) arrange(field);
      }
    },
  };
}
