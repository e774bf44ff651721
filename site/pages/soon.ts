import { VeskCatalog } from '../../logic/portal/catalog.ts';
import type { GameEntry } from '../../logic/portal/entry.ts';
import { pictureOf } from '../lobby/art.ts';

const picture = (game?: GameEntry): string => {
  if (!game) return '';
  const listed = { ...game, badge: game.badge ?? '', enabled: true };
  return `<img src="/${pictureOf(listed).src.split('?')[0]}" alt="">`;
};

/** Stands in for a game that is not built yet, so that no link leads nowhere. */
export const soon = (id: string, name: string): string => `
<section class="panel soon">
  ${picture(VeskCatalog.GAMES.find(game => game.id === id))}
  <h1 class="title">${name}</h1>
  <p>În curând</p>
  <a class="button" href="../../index.html">Înapoi la meniu</a>
</section>`;
