import type { GameEntry } from '../../../logic/portal/entry.ts';
import { gameHref, gameId } from '../../base/addresses.ts';
import { byId, el, ready } from '../../base/dom.ts';
import { scope } from '../../base/scope.ts';

// Other games of the same kind, to play until the tournament begins.

const ROWS: Record<string, [heading: string, games: string]> = {
  turneu: [
    'Jocuri de poker',
    'pokerro pokerlv poker draw starpoker vpdeluxe vpoker doiari trio caribbean oasis',
  ],
  turneu_remi: ['Jocuri de remi', 'remi remi101 remiro remi_tabla remi_cob'],
  turneu_remi_tabla: ['Jocuri de remi', 'remi_tabla remi remi101 remiro remi_cob'],
  turneu_table: ['Table și alte jocuri 1 la 1', 'table_ro table sah moara nutesupara'],
  turneu_sah: ['Jocuri de societate', 'sah moara nutesupara avioane navala bingo arena fazan'],
};

const DRAWN = new Set(
  `caribbean doiari vpdeluxe draw oasis poker starpoker trio vpoker remi remi_tabla remi_cob sah
  moara avioane navala pokerro remiro pokerlv fazan remi101`.split(/\s+/),
);
const SECOND = new Set(['remi101', 'remiro', 'sah']);

const pictureOf = ({ id, img }: GameEntry): string =>
  DRAWN.has(id)
    ? `../../assets/carduri/${id}.webp?v=${SECOND.has(id) ? 2 : 1}`
    : `../../assets/menu/${img ?? 'mystery'}.webp?v=1`;

const link = (game: GameEntry): HTMLElement =>
  el(
    'a',
    { href: scope.VQWeb?.gameUrl(game.id) ?? gameHref(game.id) },
    el('img', { src: pictureOf(game), width: 160, height: 160, loading: 'lazy', alt: '' }),
    el('span', {}, game.name),
  );

ready(() => {
  const [heading, ids] = ROWS[gameId()] ?? ['', ''];
  const games = ids
    .split(' ')
    .flatMap(id => scope.VeskCatalog?.GAMES.find(game => game.id === id && game.ready) ?? []);
  if (games.length === 0) return;
  const row = el(
    'section',
    { class: 'related' },
    el('h2', { class: 'title' }, heading),
    el('p', {}, 'Joacă oricând, și până începe turneul'),
    el('nav', {}, ...games.map(link)),
  );
  const main = byId('tMain');
  if (main) main.after(row);
  else document.body.append(row);
});
