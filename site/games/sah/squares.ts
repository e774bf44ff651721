import type { SahView } from '../../../logic/boards/sah/match.ts';
import type { ChessMove } from '../../../logic/boards/sah/rules.ts';
import { SahEngine } from '../../../logic/boards/sah.ts';
import { el, need } from '../../base/dom.ts';
import { rovingFocus } from '../../base/roving-focus.ts';
import { PAD, rowAndColumn, SQ } from './geometry.ts';
import { colouredName } from './pieces.ts';

const ALL = Array.from({ length: 64 }, (_, square) => square);

export interface Marks {
  view: SahView | null | undefined;
  moves: ChessMove[];
  selected: number;
  hint: number[];
}

/** Creates a button for each of the 64 squares, and the coordinates around the board. */
export function squares(tap: (square: number, pressedAt: number) => void) {
  const buttons = ALL.map(square =>
    // The board itself handles the pointer. A click with `detail` 0 comes from the keyboard.
    el('button', {
      type: 'button',
      'aria-label': SahEngine.sqName(square),
      onClick: (event: MouseEvent) => event.detail === 0 && tap(square, event.timeStamp),
    }),
  );
  need('squares').replaceChildren(...buttons);
  const enterAt = rovingFocus(need('squares'));
  /** For each square, the piece that its label names. */
  let labelled: string[] = [];
  const name = (board: string[]) => {
    buttons.forEach((button, square) => {
      const piece = board[square];
      if (piece === labelled[square]) return;
      const squareName = SahEngine.sqName(square);
      button.setAttribute(
        'aria-label',
        piece ? `${squareName}: ${colouredName(piece)}` : squareName,
      );
    });
    labelled = [...board];
  };
  /** For each square, the present tooltip: what the chosen piece can do there. */
  const tooltips = ALL.map(() => '');
  const setTooltip = (square: number, deed: string) => {
    if (deed === tooltips[square]) return;
    tooltips[square] = deed;
    buttons[square].title = deed;
  };

  return {
    layOut(white: boolean) {
      buttons.forEach((button, square) => {
        const { row, col } = rowAndColumn(square, white);
        button.style.left = `${PAD + col * SQ}px`;
        button.style.top = `${PAD + row * SQ}px`;
      });
      const files = white ? 'abcdefgh' : 'hgfedcba';
      const ranks = white ? '87654321' : '12345678';
      const edge = (side: string, signs: string) =>
        el('div', { class: side, 'data-noi18n': true }, ...[...signs].map(s => el('i', {}, s)));
      need('coords').replaceChildren(
        edge('top', files),
        edge('bottom', files),
        edge('left', ranks),
        edge('right', ranks),
      );
    },
    /**
     * At the start of a match, the keyboard focus begins at the pawn in front of the player's king.
     */
    begin(white: boolean) {
      enterAt(buttons[SahEngine.sqOf(white ? 'e2' : 'e7')]);
    },
    mark({ view, moves, selected, hint }: Marks) {
      name(view?.board ?? []);
      const targets = moves.filter(move => move.from === selected);
      buttons.forEach((button, square) => {
        const target = targets.find(move => move.to === square);
        const movable = moves.some(move => move.from === square);
        const marks = {
          last: view?.last?.from === square || view?.last?.to === square,
          check: view?.check === square,
          can: selected < 0 && movable,
          sel: selected === square,
          to: target && !target.cap,
          cap: target?.cap,
          hint: hint.includes(square),
        };
        for (const [name, on] of Object.entries(marks)) button.classList.toggle(name, Boolean(on));
        if (movable) button.setAttribute('aria-pressed', String(selected === square));
        else button.removeAttribute('aria-pressed');
        setTooltip(square, target ? (target.cap ? 'Poți lua piesa' : 'Poți muta aici') : '');
      });
    },
    /** Marks the square under the pointer (`over`) or under a dragged piece (`drop`). */
    highlight(name: 'drop' | 'over', square: number) {
      for (const each of ALL) buttons[each].classList.toggle(name, each === square);
    },
  };
}
