import './pieces.css';
import { el } from '../base/dom.ts';

const FADE_MS = 420;
const GLIDE_MS = 320;

interface LayerOptions {
  host: HTMLElement;
  /** Puts the picture of this kind into the piece. */
  draw(piece: HTMLElement, kind: string): void;
  /** Where a spot lies in the host, and how far in front. */
  at(spot: number): { x: number; y: number; z: number };
}

/**
 * The pieces on a board. Events move them, so that the eye can follow; `match` then makes them
 * agree with the game, whatever the events have missed.
 */
export function pieceLayer({ host, draw, at }: LayerOptions) {
  const pieces = new Map<number, HTMLElement>();

  const put = (piece: HTMLElement, spot: number) => {
    const { x, y, z } = at(spot);
    piece.style.translate = `${x}px ${y}px`;
    piece.style.zIndex = String(z);
  };

  const picture = (piece: HTMLElement, kind: string) => {
    if (piece.dataset.kind === kind) return;
    piece.dataset.kind = kind;
    draw(piece, kind);
  };

  const take = (spot: number) => {
    const piece = pieces.get(spot);
    if (!piece) return;
    pieces.delete(spot);
    piece.classList.add('gone');
    setTimeout(() => piece.remove(), FADE_MS);
  };

  return {
    at: (spot: number) => pieces.get(spot),
    take,
    clear() {
      for (const piece of pieces.values()) piece.remove();
      pieces.clear();
    },
    /** Glides there; what stood on the target is taken. */
    move(from: number, to: number) {
      const piece = pieces.get(from);
      if (!piece) return;
      take(to);
      pieces.delete(from);
      pieces.set(to, piece);
      piece.classList.add('glides');
      put(piece, to);
      setTimeout(() => piece.classList.remove('glides'), GLIDE_MS);
    },
    /** Shows another kind from now on, such as a promoted pawn. */
    change(spot: number, kind: string) {
      const piece = pieces.get(spot);
      if (piece) picture(piece, kind);
    },
    /** Lets a piece stand elsewhere until the game has answered. */
    lean(spot: number, elsewhere: number) {
      const piece = pieces.get(spot);
      if (piece) put(piece, elsewhere);
    },
    /** Puts every piece where it belongs: back, or anew after the board was turned. */
    settle() {
      for (const [spot, piece] of pieces) put(piece, spot);
    },
    /** The kinds by spot, an empty text for none. */
    match(kinds: readonly string[]) {
      kinds.forEach((kind, spot) => {
        const piece = pieces.get(spot);
        if (!kind) {
          piece?.remove();
          pieces.delete(spot);
        } else if (!piece) {
          const fresh = el('div', { class: 'piece' });
          picture(fresh, kind);
          put(fresh, spot);
          pieces.set(spot, fresh);
          host.append(fresh);
        } else if (!piece.classList.contains('glides')) {
          picture(piece, kind);
        }
      });
    },
  };
}

export type PieceLayer = ReturnType<typeof pieceLayer>;
