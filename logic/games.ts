import { table, tableRo } from './boards/backgammon.facts.ts';
import { moara } from './boards/moara.facts.ts';
import { nutesupara } from './boards/nutesupara.facts.ts';
import { sah } from './boards/sah.facts.ts';
import { filcai } from './cards/filcai.facts.ts';
import { s66 } from './cards/s66.facts.ts';
import { septica } from './cards/septica.facts.ts';
import { septicaro } from './cards/septicaro.facts.ts';
import { whist } from './cards/whist.facts.ts';
import { barbut } from './house/barbut.facts.ts';
import { craps } from './house/craps.facts.ts';
import type { HouseFacts } from './house/facts.ts';
import { sicbo } from './house/sicbo.facts.ts';
import { caribbean, oasis } from './house/stud.facts.ts';
import { trio } from './house/trio.facts.ts';
import { doiari, starpoker, vpdeluxe, vpoker } from './house/video-poker.facts.ts';
import type { MatchFacts } from './match/facts.ts';
import { arena } from './party/arena.facts.ts';
import { avioane } from './party/avioane.facts.ts';
import { bingo } from './party/bingo.facts.ts';
import { fazan } from './party/fazan.facts.ts';
import { navala } from './party/navala.facts.ts';
import { biliard } from './pool/biliard.facts.ts';
import { snooker } from './pool/snooker.facts.ts';
import { type GameEntry, game } from './portal/entry.ts';
import { tournaments, tourneySah } from './portal/settings/tournaments.ts';
import { remi, remiCob, remiRo, remiTabla } from './rummy/remi.facts.ts';
import { remi101 } from './rummy/remi101.facts.ts';

const { pokerTourney, tourneyRemi, tourneyRemiTabla, tourneyTable } = tournaments;

/** Creates the catalogue entry of a tournament. Its badge shows the usual starting time. */
const tourney = (
  id: string,
  { name, dailyAt }: { name: string; dailyAt: string },
  cat: GameEntry['cat'],
  order: number,
): GameEntry => game(id, name, { img: 'char_turneu', badge: dailyAt, multi: true, cat, order });

// All games of the portal, in the order of the catalogue.

const listed = [
  game('poker', "Texas Hold'em", {
    level: 4,
    badge: 'MULTIPLAYER',
    multi: true,
    cat: 'cards',
    order: 3,
  }),
  game('pokerlive', 'Poker Live', { badge: 'LIVE', multi: true, cat: 'cards', order: 3.5 }),
  game('pokerro', 'Poker România', { badge: 'NOU', multi: true, cat: 'cards', order: 3.2 }),
  tourney('turneu', pokerTourney, 'cards', 3.1),
  tourney('turneu_remi', tourneyRemi, 'remi', 0.5),
  tourney('turneu_remi_tabla', tourneyRemiTabla, 'remi', 0.6),
  tourney('turneu_table', tourneyTable, 'table', 0.5),
  tourney('turneu_sah', tourneySah, 'remi', 4.4),
  game('pokerlv', 'Poker Las Vegas', { badge: 'NOU', multi: true, cat: 'cards', order: 3.3 }),
  game('blackjack', 'Joc 21', {
    img: 'char_bj',
    badge: 'MULTIPLAYER',
    multi: true,
    cat: 'cards',
    order: 5,
  }),
  game('bj21', 'Blackjack 21', { badge: 'NOU', multi: true, cat: 'cards', order: 5.5 }),
  game('bjlive', 'Blackjack Live', { badge: 'LIVE', multi: true, cat: 'cards', order: 5.6 }),
  game('baccarat', 'Baccarat', { badge: 'LIVE', multi: true, cat: 'cards', order: 10 }),
  septicaro,
  septica,
  arena,
  fazan,
  bingo,
  s66,
  whist,
  filcai,
  game('solitaire', 'Solitaire', { badge: 'NOU', cat: 'cards', order: 7.8 }),
  game('roulettelive', 'Ruletă Live', { badge: 'LIVE', multi: true, cat: 'roulette', order: 0.5 }),
  game('roulette', 'Ruletă europeană', { badge: 'LIVE', multi: true, cat: 'roulette', order: 1 }),
  game('roulette_us', 'Ruletă americană', { badge: 'NOU', multi: true, cat: 'roulette', order: 2 }),
  sicbo,
  craps,
  barbut,
  tableRo,
  table,
  snooker,
  biliard,
  moara,
  nutesupara,
  avioane,
  navala,
  sah,
  remi,
  remiTabla,
  remiCob,
  game('pinball', 'Duvuz & Evavade Zezizer', { badge: 'NOU', cat: 'arcade', order: 0.5 }),
  remi101,
  remiRo,
  starpoker,
  doiari,
  vpdeluxe,
  vpoker,
  game('draw', 'Poker 5 Cărți', {
    level: 3,
    badge: 'MULTIPLAYER',
    cat: 'cards',
    order: 4,
    live: true,
  }),
  caribbean,
  oasis,
  trio,
  game('fructe', 'Durarir Izedivi', { badge: 'NOU' }),
  game('pirati', 'Comoara Piraților', { badge: 'POPULAR' }),
  game('egipt', 'Comorile Egiptului', { level: 4 }),
  game('templul', 'Templul Pierdut', { level: 4, badge: 'NOU' }),
  game('oceanul', 'Comorile Oceanului', { level: 2, badge: 'NOU' }),
  game('samurai', 'Samurai', { level: 3 }),
  game('vikingi', 'Legenda Vikingilor', { level: 3, badge: 'NOU' }),
  game('roma', 'Imperiul Roman', { level: 5 }),
  game('timpului', 'Mașina Timpului', { level: 5, badge: 'NOU' }),
  game('vampir', 'Castelul Vampirului', { level: 7 }),
  game('zombi', 'Rere Rudoz', { level: 8, img: 'char_neonzombi', badge: 'NOU' }),
  game('pirati2', 'Legendele Piraților', { level: 6, badge: 'NOU' }),
  game('lupulargint', 'Lupul de Argint', { level: 6, badge: 'NOU' }),
  game('jad', 'Dragonul de Jad', { level: 3, badge: 'NOU' }),
  game('neon', 'Deva Virud 2099', { level: 5, badge: 'NOU' }),
  game('alchimist', 'Laboratorul Alchimistului', { level: 7, badge: 'NOU' }),
  game('ferma', 'Ferma Norocoasă', { badge: 'NOU' }),
  game('comori', 'Zidivuru Razavezi', { badge: 'NOU' }),
  game('fructe2', 'Zarodi zo Ver 2', { badge: 'NOU' }),
  game('sapte', 'Zide za 7', { badge: 'NOU' }),
  game('legume', 'Rezidavuza Vovi', { badge: 'NOU' }),
  game('dacii', 'Comoara Dacilor', { badge: 'NOU' }),
  game('luckydrop', 'Rivid Evir 777', { badge: 'NOU' }),
  game('fruitcrash', 'Rodavar Erudu Vozud', { badge: 'NOU' }),
  game('atlantis', 'Templul Atlantidei', { badge: 'NOU' }),
  { id: 'joc9', name: 'Marele joc', level: 9 },
] satisfies (GameEntry | MatchFacts | HouseFacts)[];

export const GAMES: readonly GameEntry[] = listed.map(each =>
  'entry' in each ? each.entry : each,
);

export const matches: ReadonlyMap<string, MatchFacts> = new Map(
  listed.flatMap(each => ('engine' in each ? [[each.entry.id, each]] : [])),
);

type HouseGame = Extract<(typeof listed)[number], HouseFacts>;

/** The house games by id. */
export const houseGames = Object.fromEntries(
  listed.flatMap(each => ('rules' in each ? [[each.entry.id, each]] : [])),
) as { [Game in HouseGame as Game['entry']['id']]: Game };

export type HouseGames = typeof houseGames;
export type HouseId = keyof HouseGames;

export type HouseSettings = {
  [Game in Extract<HouseGame, { settings: object }> as Game['entry']['id']]: Game['settings'];
};

/** The default settings of match and house games. Only those of house games are typed. */
export const gameSettings = Object.fromEntries(
  listed.flatMap(each => ('settings' in each ? [[each.entry.id, each.settings]] : [])),
) as HouseSettings;
