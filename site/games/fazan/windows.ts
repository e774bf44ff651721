/*
 * Fills and opens the dialogs with the finished rounds and the ranking. Both functions build rows
 * from the state they are given and hand them to `open`, which replaces the earlier content. The
 * result is a snapshot that isn't redrawn while the dialog is open. The close buttons are
 * connected when the module loads, so the dialogs must already be in the page.
 */
import { FazanWords } from '../../../logic/party/fazan-cuvinte.ts';
import { el, need } from '../../base/dom.ts';
import { emojiPicture } from './emoji-picture.ts';
import { letterOf, letterTiles } from './tiles.ts';
import type { FazanState } from './types.ts';

const heads = (...cells: (Node | string)[]) =>
  el('thead', {}, el('tr', {}, ...cells.map(cell => el('th', {}, cell))));
const untranslated = (text: string) => el('span', { 'data-noi18n': true }, text);

/**
 * The text is set as plain text, while the rows are ready-made nodes. The dialog is shown last,
 * once its content is complete.
 */
function open(id: string, text: string, ...rows: Node[]): void {
  need(`${id}P`).textContent = text;
  need(`${id}T`).replaceChildren(...rows);
  need(id).hidden = false;
}

for (const id of ['hist', 'score'])
  need(`${id}Close`).addEventListener('click', () => {
    need(id).hidden = true;
  });

/** Opens a table of all rounds with the word of each player. */
export function showRounds({ game, seats }: FazanState): void {
  // Free seats keep a column with a dash, so that the headings line up with the answers, which are
  // also listed by seat.
  const names = seats.map(player => untranslated(player?.name ?? '—'));
  const rows = (game?.hist ?? []).map(row => {
    const answers = seats.map((_, seat) => {
      const word = row.words[seat];
      if (word)
        return el('td', { class: 'good', 'data-noi18n': true }, FazanWords.nice(word, row.cat.id));
      // A seat with neither a word nor a hit took no letter in that round, so it gets a dash.
      if (!row.hit[seat]) return el('td', {}, '—');
      return el('td', { class: 'bad' }, `✗ +${letterOf(row.letters[seat])}`);
    });
    const category = el(
      'td',
      {},
      emojiPicture(row.cat.id, row.cat.icon),
      ' ',
      el('span', {}, row.cat.name),
    );
    return el(
      'tr',
      {},
      el('td', {}, row.round + 1),
      category,
      el('td', {}, row.letter),
      ...answers,
    );
  });
  open(
    'hist',
    'Ce a scris fiecare jucător în fiecare rundă. Roșu = fără cuvânt, a primit o literă.',
    heads('#', 'Categoria', 'Litera', ...names),
    el('tbody', {}, ...rows),
  );
}

function standing({ game }: FazanState, seat: number): (Node | string)[] {
  if (!game) return ['așteaptă'];
  if (game.ended && game.winners?.includes(seat))
    return [emojiPicture('cupa', '🏆'), ' ', el('span', {}, 'câștigător')];
  return [game.out[seat] ? 'fazan · a ieșit' : 'în joc'];
}

/** Opens the ranking, best player first. */
export function showScore(S: FazanState): void {
  const { game, seats, me } = S;
  // Fewer letters rank higher. The 10 exceeds the five letters of the word, so eliminated players
  // come last: 4 letters give 4, but elimination with 5 gives 15.
  const rank = (seat: number) => (game?.out[seat] ? 10 : 0) + (game?.letters[seat] ?? 0);
  // Notes the seat number before sorting, because the rows need it to look up letters and words.
  // The sort works on this new array and leaves the state's seats in order; equal ranks stay in
  // seat order.
  const seated = seats.flatMap((player, seat) => (player ? { player, seat } : []));
  const rows = seated
    .sort((a, b) => rank(a.seat) - rank(b.seat))
    .map(({ player, seat }) => {
      const tiles = letterTiles();
      tiles.show(game?.letters[seat] ?? 0);
      // Counts the finished rounds in which this seat has a word.
      const found = (game?.hist ?? []).filter(row => row.words[seat]).length;
      const mine = seat === me && el('span', {}, ' (tu)');
      return el(
        'tr',
        { class: seat === me && 'me' },
        el('td', {}, untranslated(player.name), mine),
        el('td', {}, tiles.root),
        el('td', {}, found),
        el('td', { class: game?.out[seat] && 'bad' }, ...standing(S, seat)),
      );
    });
  const round = game ? `Runda ${Math.min(game.round + 1, game.total)} din ${game.total}. ` : '';
  open(
    'score',
    `${round}Cine strânge toate literele F-A-Z-A-N iese din joc; câștigă ultimul rămas sau cel cu cele mai puține litere la final.`,
    heads('Jucător', 'Litere', 'Cuvinte găsite', 'Stare'),
    el('tbody', {}, ...rows),
  );
}
