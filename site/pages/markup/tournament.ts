import { GAMES } from '../../../logic/games.ts';
import { drawing } from '../../base/icons.ts';
import { gamePicture } from '../posters.ts';
import { TOAST } from './bar.ts';
import type { GamePage, GameRow } from './page.ts';
import { QUESTION } from './windows.ts';

/** Describes a tournament's lobby: a page that scrolls, with its windows on a separate stage. */
interface TournamentRow extends GameRow {
  title: string;
  /** Description for search engines. */
  description: string;
  /** Address of the large picture at the top of the page. */
  hero: string;
  /** Heading of the players' ranking. */
  ranking: string;
  /** Text shown until the tournament's data has loaded; the default is the heading. */
  line?: string;
  /** Text below the heading of the players' ranking. */
  rankingLine?: string;
  /** Adds a tab with the standings during the tournament. */
  live?: boolean;
  /** Sort orders that the table list offers: their texts by id. */
  sorts?: Record<string, string>;
  /** Sentence in the footer that says who receives prizes. */
  rule?: string;
  /** Similar games, offered to players while they wait for the tournament. */
  related: { heading: string; games: string };
}

const TABS = { mese: 'Mese', live: 'Turneu live', clasament: 'Clasament', finala: 'Finală' };

const tabs = (live: boolean): string =>
  Object.entries(TABS)
    .filter(([id]) => live || id !== 'live')
    .map(
      ([id, name], i) =>
        `<button class="tab" type="button" role="tab" data-tab="${id}" aria-controls="${id}" aria-selected="${i === 0}">${name}</button>`,
    )
    .join('');

const sorting = (sorts: Record<string, string>): string => {
  const options = Object.entries(sorts).map(
    ([id, name]) => `<option value="${id}">${name}</option>`,
  );
  return `<select id="tSort" class="tab" aria-label="Sortează mesele">${options.join('')}</select>`;
};

const livePane = `
    <section id="live" role="tabpanel" hidden>
      <section class="pane quiet"><h2 class="title">Clasament live</h2><div id="tLive"><p>Se încarcă…</p></div></section>
    </section>`;

const bar = ({ heading, live = false }: TournamentRow): string => `
<header class="tBar">
  <button id="btnHome" class="round" type="button" title="Înapoi la meniu" aria-label="Înapoi la meniu">${drawing('arrow-left')}</button>
  <img class="cup" src="/site/base/pictures/cup.webp" alt="">
  <h1 class="title">${heading}</h1>
  <nav class="tabs" role="tablist">${tabs(live)}</nav>
  <a id="tOther" class="button alt small" hidden></a>
  <div class="who">
    <div class="plate" title="Punctele din cont">
      <img src="/site/base/pictures/coin.webp" alt=""><b id="tCredit" class="number">0</b>
    </div>
    <span id="tAvatar" class="avatar">?</span><b id="tPlayer">Jucător</b>
  </div>
</header>`;

const game = (id: string): string => {
  const { name } = GAMES.find(each => each.id === id)!;
  return `<a href="../${id}/index.html" data-game="${id}"><img src="${gamePicture(id)}" width="160" height="160" loading="lazy" alt=""><span>${name}</span></a>`;
};

const related = ({ heading, games }: TournamentRow['related']): string => `
<section class="related">
  <h2 class="title">${heading}</h2>
  <p>Joacă oricând, și până începe turneul</p>
  <nav>${games.split(' ').map(game).join('')}</nav>
</section>`;

const body = (row: TournamentRow): string => `
<div id="tourney">
<div class="drapes" aria-hidden="true"></div>
${bar(row)}
<div id="tMain">
  <div class="column">
    <section class="pane hero">
      <img class="view" src="${row.hero}" alt="">
      <img class="cup" src="/site/base/pictures/cup.webp" alt="">
      <div><h2 class="title">Lobby turneu</h2><p id="tLine">${row.line ?? row.heading}</p></div>
    </section>
    <div class="stats narrow" data-part="stats"></div>
    <p class="pane quiet narrow" data-part="pool"></p>
    <section id="tAction" class="pane" aria-live="polite"></section>
    <section id="mese" role="tabpanel">
      <div class="choice"><div id="tFilter" class="tabs"></div>${row.sorts ? sorting(row.sorts) : ''}</div>
      <div id="tTables"></div>
      <section class="pane quiet schema narrow" data-part="schema"></section>
    </section>${row.live ? livePane : ''}
    <section id="clasament" role="tabpanel" hidden>
      <section class="pane quiet">
        <header>
          <div><h2 class="title">${row.ranking}</h2>${row.rankingLine ? `<p>${row.rankingLine}</p>` : ''}</div>
          <div id="tPeriod" class="tabs">
            <button class="tab" type="button" data-period="month" aria-pressed="true">Luna aceasta</button>
            <button class="tab" type="button" data-period="all" aria-pressed="false">Toate</button>
          </div>
        </header>
        <div id="tRanking"></div>
      </section>
      <section class="pane quiet"><h2 class="title">Ultimii câștigători</h2><div id="tWinners"></div></section>
    </section>
    <section id="finala" role="tabpanel" hidden></section>
  </div>
  <aside>
    <div class="stats" data-part="stats"></div>
    <section class="pane prizes" data-part="prizes"></section>
    <section class="pane schema" data-part="schema"></section>
  </aside>
</div>${related(row.related)}
${row.markup ?? ''}
<footer>Joci cu puncte virtuale, fără bani reali. ${row.rule ?? 'Premiile se dau după locul ocupat.'}</footer>
</div>`;

const windows = `
${QUESTION}
${TOAST}`;

export const tournamentPage = (row: TournamentRow): GamePage => ({
  ...row,
  routing: true,
  flowing: body(row),
  body: windows,
});

/** Returns the lobby of the daily knockout tournament in a match game. */
export const knockoutPage = (
  game: string,
  row: Pick<TournamentRow, 'heading' | 'ranking' | 'description' | 'related'>,
): GamePage =>
  tournamentPage({
    ...row,
    title: `${row.heading} · Lobby turneu`,
    hero: `/games/turnee/img/${game}-hero.webp`,
    switches: { KT: { game, art: `../turnee/img/${game}-masa.webp` } },
    script: 'site/screens/tourney/knockout/main.ts',
  });
