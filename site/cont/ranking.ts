import type { Ranking } from '../../logic/portal/account.ts';
import { VeskCatalog } from '../../logic/portal/catalog.ts';
import { el } from '../base/dom.ts';
import { callServer } from './api.ts';
import { fmtDown, gameName } from './format.ts';
import { card, name, note, row, table } from './parts.ts';
import { isOpen } from './sections.ts';
import { account, redraw } from './state.ts';

const FRESH_MS = 30_000;

const NAMES: Record<string, string> = {
  slots: 'Păcănele',
  cards: 'Cărți',
  remi: 'Remi',
  dice: 'Zaruri',
  roulette: 'Ruletă',
  table: 'Table',
  arcade: 'Arcade',
};

/** For each category, the last ranking received, or the error message if the request failed. */
const cache = new Map<string, { ranking: Ranking; at: number } | string>();
let category = 'slots';

const categories = (): string[] => {
  const ready = VeskCatalog.GAMES.filter(game => game.ready);
  const found = ready.map(game => game.cat ?? (game.multi ? game.id : 'slots'));
  return found.length ? [...new Set(found)] : ['slots'];
};

async function loadRanking(asked: string): Promise<void> {
  const known = cache.get(asked);
  if (typeof known === 'object' && Date.now() - known.at < FRESH_MS) return;
  try {
    const ranking = await callServer('GET /api/leaders/:category', { category: asked });
    cache.set(asked, { ranking, at: Date.now() });
  } catch (error) {
    cache.set(asked, (error as Error).message);
  }
  if (!isOpen('clasament') || asked !== category) return;
  // Redraws the section with the reply. `hasNewReply` keeps it from sending the request again.
  hasNewReply = true;
  redraw();
  hasNewReply = false;
}

let hasNewReply = false;

export function rankingSection(): HTMLElement[] {
  if (!hasNewReply) void loadRanking(category);
  const choose = (id: string) => () => {
    category = id;
    redraw();
  };
  return [
    card(
      'Clasamentul săptămânii',
      'câștigurile de luni până acum',
      el(
        'div',
        { class: 'chips' },
        ...categories().map(id =>
          el(
            'button',
            {
              type: 'button',
              id: `top-${id}`,
              class: 'tab',
              'aria-current': id === category && 'true',
              onClick: choose(id),
            },
            NAMES[id] ?? gameName(id),
          ),
        ),
      ),
      ...content(),
    ),
  ];
}

function content(): HTMLElement[] {
  const known = cache.get(category);
  if (known === undefined) return [note('Se încarcă…')];
  if (typeof known === 'string') return [note(known)];
  const { top = [], me } = known.ranking;
  if (top.length === 0) return [note('Încă nimeni săptămâna asta. Câștigă primul!')];
  const own = Number(account().user.id);
  return [
    table(
      ['Loc', 'Jucător', 'Nivel', 'Câștigat'],
      top.map(player =>
        row(
          [
            el('span', { class: `rank r${player.rank}` }, String(player.rank)),
            name(player.name || 'Jucător'),
            String(player.level),
            fmtDown(player.won),
          ],
          Number(player.id) === own,
        ),
      ),
      [2],
    ),
    el(
      'p',
      { class: 'mine' },
      me
        ? `Locul tău: ${me.rank} · ${fmtDown(me.won)} credite`
        : 'Încă nu ești în clasament săptămâna asta. Câștigă și intri!',
    ),
  ];
}
