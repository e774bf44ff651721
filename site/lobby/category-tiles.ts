import { el, need } from '../base/dom.ts';
import { fitLine } from '../base/fit.ts';
import { icon } from '../base/icons.ts';
import { outlineOf, pictureOf, tilePicture } from './card-pictures.ts';
import { CATS, type Category, categoryOf } from './categories.ts';
import { colours } from './colours.ts';
import { setView } from './rows.ts';
import { catGames, isRegistered } from './state.ts';
import { modal, tap } from './window.ts';

const ofPlayer = ({ id }: Category): boolean => id === 'favorite' || id === 'recente';

const count = (games: number): string => (games === 1 ? '1 joc' : `${games} jocuri`);

/** Players see the tiles first, so their pictures are loaded with high priority. */
const picture = (src: string, name: string, style?: string): HTMLElement =>
  el('img', {
    class: name,
    src,
    style,
    alt: '',
    fetchpriority: 'high',
    decoding: 'async',
    draggable: 'false',
  });

function pictures(category: Category): HTMLElement[] {
  const first = ofPlayer(category) && catGames(category)[0];
  if (first) return [picture(pictureOf(first).src, 'scene')];
  const src = tilePicture(category);
  // A second copy of the picture shows only the object in front, which seems to stand out of the
  // tile.
  const outline = `--outline: url("${new URL(outlineOf(category), document.baseURI)}")`;
  return [picture(src, 'scene'), picture(src, 'front', outline)];
}

function names(category: Category): HTMLElement {
  const games = catGames(category).filter(game => game.ready);
  if (!games.length)
    return el(
      'span',
      { class: 'names empty' },
      icon('heart'),
      el('span', {}, 'Apasă ♡ pe un joc'),
      el('span', {}, 'și îl găsești aici'),
    );
  const short = ofPlayer(category) ? games : games.filter(game => game.name.length <= 20);
  const shown = short.slice(0, 3);
  const more = games.length - shown.length;
  return el(
    'span',
    { class: 'names' },
    ...shown.map(game => el('span', {}, icon('star-fill'), el('span', {}, game.name))),
    more > 0 && el('span', { class: 'more' }, `+ încă ${count(more)}`),
  );
}

function tile(category: Category): HTMLElement {
  const games = catGames(category).filter(game => game.ready).length;
  return el(
    'button',
    {
      type: 'button',
      class: games ? 'card tile' : 'card tile lonely',
      style: colours(category),
      'aria-label': category.name,
      dataset: { cat: category.id },
    },
    ...(games ? pictures(category) : []),
    games > 0 && el('span', { class: 'count' }, count(games)),
    fitLine(el('span', { class: 'word' }, category.word)),
    names(category),
    el('span', { class: 'button go' }, 'ALEGE'),
  );
}

export function buildCategoryTiles(): void {
  const shown = CATS.filter(
    category =>
      catGames(category).some(game => game.ready) || (category.id === 'favorite' && isRegistered()),
  );
  need('hub').replaceChildren(...shown.map(tile));
}

function explainHearts(): void {
  modal(
    'JOCURI FAVORITE',
    [
      'Apasă inimioara ♡ de pe orice joc: se face roșie și jocul apare aici, primul pe pagină.',
      'Apasă-o din nou ca să-l scoți de la favorite.',
    ],
    [['AM ÎNȚELES']],
    { close: true },
  );
}

export function startCategoryTiles(): void {
  need('hub').addEventListener('click', event => {
    const chosen = (event.target as Element).closest<HTMLElement>('.tile');
    const category = categoryOf(chosen?.dataset.cat ?? '');
    if (!category) return;
    tap();
    if (catGames(category).some(game => game.ready)) setView(category.id);
    else explainHearts();
  });
}
