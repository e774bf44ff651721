import type { ListedGame } from '../../logic/portal/catalog.ts';
import { el, need } from '../base/dom.ts';
import { icon } from '../base/icons.ts';
import { drawnPicture, pictureOf, posterOf } from './card-pictures.ts';
import { categoryOf } from './categories.ts';
import { colours } from './colours.ts';
import { heart, toggleFav } from './favorites.ts';
import { openGame } from './launch.ts';
import { leaderCard } from './leaders.ts';
import { showOnline } from './online.ts';
import { catGames, gameById, isUnlocked, view } from './state.ts';

type State = 'locked' | 'soon' | 'open';

const stateOf = (game: ListedGame): State =>
  isUnlocked(game) ? (game.ready ? 'open' : 'soon') : 'locked';

function label({ name, level }: ListedGame, state: State): string {
  if (state === 'locked') return `${name}, se deblochează la nivelul ${level}`;
  return `${name}, ${state === 'soon' ? 'în curând' : 'joacă'}`;
}

function startButton({ level }: ListedGame, state: State): HTMLElement {
  const text = { locked: `NIVEL ${level}`, soon: 'ÎN CURÂND', open: 'JOACĂ' }[state];
  return el('span', { class: 'button go' }, state === 'locked' && icon('lock'), text);
}

function badge({ badge: text }: ListedGame): HTMLElement | false {
  if (!text) return false;
  return el('span', { class: /popular|hot|top/i.test(text) ? 'mark hot' : 'mark' }, text);
}

function tags(game: ListedGame, state: State): HTMLElement {
  const { id, level, multi, badge: text } = game;
  const others = multi && !posterOf(id).saysMultiplayer && !/multiplayer/i.test(text ?? '');
  return el(
    'span',
    { class: 'tags' },
    state === 'locked' && el('span', {}, `NIVEL ${level}`),
    others && el('span', {}, icon('users-round'), 'MULTIPLAYER'),
    state !== 'locked' && el('span', { class: 'online', hidden: true }),
  );
}

function card(game: ListedGame): HTMLElement {
  const state = stateOf(game);
  const poster = posterOf(game.id);
  const { drawn, title = game.name } = poster;
  const { src, fit = '' } = drawn ? { src: drawnPicture(game.id) } : pictureOf(game);
  return el(
    'div',
    {
      class: `card game ${state}${drawn ? ' drawn' : ''}`,
      style: colours(poster),
      role: 'button',
      tabindex: '0',
      'aria-label': label(game, state),
      dataset: { id: game.id },
    },
    el('img', {
      class: `scene ${fit}`,
      src,
      alt: '',
      loading: 'lazy',
      decoding: 'async',
      draggable: 'false',
    }),
    !drawn && el('span', { class: 'name' }, title),
    (!drawn || state !== 'open') && startButton(game, state),
    heart(game.id),
    state !== 'locked' && !drawn && badge(game),
    tags(game, state),
  );
}

/** Rebuilds the row of games for the open category. */
export function buildCards(): void {
  const category = categoryOf(view.current);
  const games = category ? catGames(category) : [];
  const board = category?.board && leaderCard(category);
  need('track').replaceChildren(...games.map(card), ...(board ? [board] : []));
  showOnline();
}

export function startCards(): void {
  const track = need('track');
  const open = (target: EventTarget | null) => {
    const game = gameById((target as Element).closest<HTMLElement>('.game')?.dataset.id);
    if (game) void openGame(game, isUnlocked(game));
  };
  track.addEventListener('click', event => {
    const pressed = (event.target as Element).closest<HTMLElement>('.heart');
    if (pressed) toggleFav(pressed.dataset.fav!, pressed);
    else open(event.target);
  });
  track.addEventListener('keydown', event => {
    const onCard = (event.target as Element).matches('.game');
    if (!onCard || (event.key !== 'Enter' && event.key !== ' ')) return;
    event.preventDefault();
    open(event.target);
  });
}
