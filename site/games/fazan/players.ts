/*
 * Keeps the list of players up to date, one line per seat. `line` creates the elements once,
 * `status` works out the mark, look and texts of a seat from the stage of the game, and the
 * function returned by `playerList` writes them into the existing elements on each call.
 */
import { FazanWords } from '../../../logic/party/fazan-cuvinte.ts';
import { el, need } from '../../base/dom.ts';
import { fitLine } from '../../base/fit.ts';
import { initial, setText } from '../../base/text.ts';
import { letterOf, letterTiles } from './tiles.ts';
import type { FazanState } from './types.ts';

/**
 * Holds both the name and the label of a free seat; the caller hides one of them. Colours repeat
 * after six seats, so seat 6 would get colour 0 again.
 */
function line(seat: number) {
  const medal = el('i', { class: 'face', 'data-noi18n': true });
  const name = fitLine(el('b', { 'data-noi18n': true }));
  const nobody = el('b', {}, 'Loc liber');
  const me = el('small', { class: 'tag' }, 'TU');
  const word = el('em', { 'data-noi18n': true });
  const note = el('em');
  const tiles = letterTiles();
  const mark = el('span', { class: 'mark', 'data-noi18n': true });
  const text = el('div', {}, el('p', {}, name, nobody, me), word, note);
  const root = el(
    'div',
    { 'data-colour': seat % 6, 'data-seat': seat },
    medal,
    text,
    tiles.root,
    mark,
  );
  return { root, medal, name, nobody, me, word, note, tiles, mark };
}

interface Status {
  mark: string;
  look: '' | 'good' | 'bad';
  word?: string;
  note?: string;
}

/**
 * While the question is open, this tells only whether a seat has answered, not the word itself.
 * Afterwards the last finished round decides: a word counts as good, a hit as bad, and a seat with
 * neither keeps the quiet look.
 */
function status({ game }: FazanState, seat: number): Status {
  const out = game?.out[seat] ? 'fazan · a ieșit' : '';
  const quiet: Status = { mark: '', look: '', note: out };
  if (!game) return quiet;
  if (game.stage === 'q') {
    if (game.out[seat]) return quiet;
    return game.answered[seat] ? { mark: '✓', look: 'good' } : { mark: '·', look: '' };
  }
  const row = game.stage === 'intro' ? null : game.last;
  const word = row?.words[seat];
  if (row && word) return { mark: '✓', look: 'good', word: FazanWords.nice(word, row.cat.id) };
  if (!row?.hit[seat]) return quiet;
  const gone = row.outNow.includes(seat);
  // The count includes the letter just received: with 2 letters the last one is the second of the
  // word, A.
  const letter = letterOf(row.letters[seat]);
  const note = gone ? 'FAZAN! a ieșit din joc' : `fără cuvânt: +${letter}`;
  return { mark: '✗', look: 'bad', note };
}

/** Shows the list of players in the notebook, with the letters that each has collected. */
export function playerList() {
  const host = need('fPls');
  let lines: ReturnType<typeof line>[] = [];

  return (S: FazanState, newHits: number[]): void => {
    const { seats, game, me } = S;
    // Lines are rebuilt only when the number of seats changes; otherwise the same elements are
    // reused.
    if (lines.length !== seats.length) {
      lines = seats.map((_, seat) => line(seat));
      host.replaceChildren(...lines.map(({ root }) => root));
    }
    setText(need('fCount'), `(${seats.filter(Boolean).length}/${seats.length})`);
    for (const [seat, each] of lines.entries()) {
      const player = seats[seat];
      const {
        mark,
        look,
        word = '',
        note = '',
      } = player ? status(S, seat) : { mark: '', look: '' };
      // Replaces the whole class list, so it has to come before the toggles below, whose classes
      // it would otherwise erase.
      each.root.className = look;
      each.root.classList.toggle('empty', !player);
      each.root.classList.toggle('me', seat === me);
      each.root.classList.toggle('out', game?.out[seat] ?? false);
      const wins = Boolean(game?.ended && game.winners?.includes(seat));
      each.root.classList.toggle('wins', wins);
      each.name.hidden = !player;
      each.nobody.hidden = Boolean(player);
      each.me.hidden = seat !== me;
      setText(each.medal, player ? initial(player.name) : '?');
      setText(each.name, player?.name ?? '');
      setText(each.word, word);
      setText(each.note, note);
      setText(each.mark, mark);
      each.tiles.root.hidden = !player;
      // With 3 letters and a new hit, three tiles light up and only the third is marked as fresh.
      each.tiles.show(game?.letters[seat] ?? 0, newHits.includes(seat));
    }
  };
}
