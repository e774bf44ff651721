import { record } from '../base/input.ts';

export interface GameEntry {
  id: string;
  name: string;
  /** The player level at which the game unlocks. */
  level: number;
  img?: string;
  ready?: boolean;
  badge?: string | null;
  /** Played at tables shared with other players. */
  multi?: boolean;
  cat?: 'cards' | 'remi' | 'table' | 'roulette' | 'dice' | 'arcade';
  order?: number;
  live?: boolean;
}

/** A catalogue entry with the overrides of the settings applied. */
export type ListedGame = GameEntry & { enabled: boolean };

const game = (id: string, name: string, more: Partial<GameEntry> = {}): GameEntry => ({
  id,
  name,
  level: 1,
  img: `char_${id}`,
  ready: true,
  ...more,
});

const GAMES: readonly GameEntry[] = [
  game('poker', "Texas Hold'em", {
    level: 4,
    badge: 'MULTIPLAYER',
    multi: true,
    cat: 'cards',
    order: 3,
  }),
  game('pokerlive', 'Poker Live', { badge: 'LIVE', multi: true, cat: 'cards', order: 3.5 }),
  game('pokerro', 'Poker România', { badge: 'NOU', multi: true, cat: 'cards', order: 3.2 }),
  game('turneu', 'Turneu de poker', { badge: '20:00', multi: true, cat: 'cards', order: 3.1 }),
  game('turneu_remi', 'Turneu de Remi Etalat', {
    img: 'char_turneu',
    badge: '19:00',
    multi: true,
    cat: 'remi',
    order: 0.5,
  }),
  game('turneu_remi_tabla', 'Turneu de Remi pe tablă', {
    img: 'char_turneu',
    badge: '21:00',
    multi: true,
    cat: 'remi',
    order: 0.6,
  }),
  game('turneu_table', 'Turneu de Table', {
    img: 'char_turneu',
    badge: '18:00',
    multi: true,
    cat: 'table',
    order: 0.5,
  }),
  game('turneu_sah', 'Turneu de Șah', {
    img: 'char_turneu',
    badge: '17:00',
    multi: true,
    cat: 'remi',
    order: 4.4,
  }),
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
  game('septicaro', 'Șeptică', { badge: 'MULTIPLAYER', multi: true, cat: 'cards', order: 7 }),
  game('septica', 'Șeptică americană', {
    badge: 'MULTIPLAYER',
    multi: true,
    cat: 'cards',
    order: 6,
  }),
  game('arena', 'Arena Isteților', { badge: 'NOU', multi: true }),
  game('fazan', 'Fazan', { badge: 'NOU', multi: true }),
  game('bingo', 'Bingo', { badge: 'NOU', multi: true }),
  game('s66', '66 · Șaizeci și șase', { badge: 'NOU', multi: true, cat: 'cards', order: 7.2 }),
  game('whist', 'Whist', { badge: 'NOU', multi: true, cat: 'cards', order: 7.5 }),
  game('filcai', 'Filcăi', { badge: 'NOU', multi: true, cat: 'cards', order: 7.6 }),
  game('solitaire', 'Solitaire', { badge: 'NOU', cat: 'cards', order: 7.8 }),
  game('roulettelive', 'Ruletă Live', { badge: 'LIVE', multi: true, cat: 'roulette', order: 0.5 }),
  game('roulette', 'Ruletă europeană', { badge: 'LIVE', multi: true, cat: 'roulette', order: 1 }),
  game('roulette_us', 'Ruletă americană', { badge: 'NOU', multi: true, cat: 'roulette', order: 2 }),
  game('sicbo', 'Sic Bo', { badge: 'NOU', cat: 'dice', order: 1 }),
  game('craps', 'Craps', { badge: 'NOU', cat: 'dice', order: 2 }),
  game('barbut', 'Barbut', { badge: 'NOU', cat: 'dice', order: 3 }),
  game('table_ro', 'Table românești', { badge: 'NOU', multi: true, cat: 'table', order: 1 }),
  game('table', 'Table clasice', { badge: 'MULTIPLAYER', multi: true, cat: 'table', order: 2 }),
  game('snooker', 'Snooker', { badge: 'NOU', multi: true, cat: 'remi', order: 8 }),
  game('biliard', 'Biliard', { badge: 'NOU', multi: true, cat: 'remi', order: 7 }),
  game('moara', 'Moară', { badge: 'NOU', multi: true, cat: 'remi', order: 4 }),
  game('nutesupara', 'Nu te supăra, frate', { badge: 'NOU', multi: true, cat: 'remi', order: 4.2 }),
  game('avioane', 'Avioane pe hârtie', { badge: 'NOU', multi: true, cat: 'remi', order: 5 }),
  game('navala', 'Bătălia navală', { badge: 'NOU', multi: true, cat: 'remi', order: 6 }),
  game('sah', 'Șah Online', { badge: 'NOU', multi: true, cat: 'remi', order: 4.5 }),
  game('remi', 'Remi', { badge: 'MULTIPLAYER', multi: true, cat: 'remi', order: 1 }),
  game('remi_tabla', 'Remi pe tablă', {
    img: 'char_remi',
    badge: 'NOU',
    multi: true,
    cat: 'remi',
    order: 2,
  }),
  game('remi_cob', 'Remi coborât', {
    img: 'char_remi',
    badge: 'NOU',
    multi: true,
    cat: 'remi',
    order: 3,
  }),
  game('pinball', 'Duvuz & Evavade Zezizer', { badge: 'NOU', cat: 'arcade', order: 0.5 }),
  game('remi101', 'Remi 101', { badge: 'NOU', multi: true, cat: 'remi', order: 1.4 }),
  game('remiro', 'Remi România', { badge: 'NOU', multi: true, cat: 'remi', order: 1.5 }),
  game('starpoker', 'Video Poker', { badge: 'NOU', cat: 'cards', order: 1 }),
  game('doiari', 'Poker cu Doiari', { badge: 'NOU', cat: 'cards', order: 2.5 }),
  game('vpdeluxe', 'Dodur Udura Zezode', {
    img: 'char_starpoker',
    badge: 'NOU',
    cat: 'cards',
    order: 2.6,
  }),
  game('vpoker', 'Razev Odudo', {
    level: 2,
    img: 'char_vpoker4',
    badge: 'JACKPOT',
    cat: 'cards',
    order: 2,
  }),
  game('draw', 'Poker 5 Cărți', {
    level: 3,
    badge: 'MULTIPLAYER',
    cat: 'cards',
    order: 4,
    live: true,
  }),
  game('caribbean', 'Caribbean Stud', { badge: 'NOU', cat: 'cards', order: 8 }),
  game('oasis', 'Oasis Poker', { level: 2, badge: 'NOU', cat: 'cards', order: 9 }),
  game('trio', 'Raraz Ivid', { badge: 'NOU', cat: 'cards', order: 8.5 }),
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
];

function effective(settings?: { games?: unknown } | null): ListedGame[] {
  const overrides = record(settings?.games);
  return GAMES.map(entry => {
    const own = record(overrides[entry.id]);
    const badge = 'badge' in own ? (own.badge as string | null) : (entry.badge ?? '');
    return {
      ...entry,
      level: unlockLevel(own.level, entry),
      enabled: own.enabled !== false,
      badge,
    };
  });
}

/** Saved by a form, the level may be a text; an empty or unreadable one counts as none. */
function unlockLevel(saved: unknown, entry: GameEntry): number {
  if (saved === undefined || saved === null || saved === '') return entry.level;
  const level = Number(saved);
  return Number.isNaN(level) ? entry.level : level;
}

export const VeskCatalog = { GAMES, effective };
