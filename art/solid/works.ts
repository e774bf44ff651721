import { dirname, join } from 'node:path';
import sharp from 'sharp';
import { compress } from '../compress.ts';
import type { Work } from '../work.ts';
import { blender } from './blender.ts';
import { contour } from './contour.ts';
import { filmTable } from './live.ts';
import { filmThrow } from './live-roulette.ts';

// All pictures and clips that are rendered with Blender.

const names = (text: string): string[] => text.trim().split(/\s+/);

const scene = (to: string, name: string): Work => ({
  to: `public/assets/${to}.webp`,
  from: ['solid/scene.py', `solid/scenes/${name}.py`],
  make(file) {
    blender('scene.py', [name], file);
    return compress(file);
  },
});

/**
 * Returns the lobby picture of a category. Blender also saves its outline as `NAME-outline.webp`,
 * which the lobby needs to let objects reach beyond the frame of the tile.
 */
const tile = (name: string): Work => scene(`cat/${name}`, `categories/${name}`);

/** Returns the picture of a single object. `words` are the arguments for bake.py. */
const objectPicture = (to: string, words: string, width?: number): Work => ({
  to: `${to}.webp`,
  from: ['solid/bake.py', `solid/objects/${words.split(' ')[0]}.py`],
  async make(file) {
    blender('bake.py', words.split(' '), file);
    if (width) await compress(file, width, 86);
  },
});

// Games whose lobby cards are in assets/carduri/. The cards of `characters` are in assets/menu/.
const cards = names(`
  avioane baccarat blackjack caribbean doiari draw fazan filcai moara navala oasis poker pokerlv
  pokerro remi remi101 remi_cob remi_tabla remiro roulette roulette_us sah septica septicaro
  solitaire starpoker trio turneu turneu_remi turneu_remi_tabla turneu_sah turneu_table vpdeluxe
  vpoker`);
const characters = names(`
  arena barbut biliard bingo bj21 bjlive craps nutesupara pinball pokerlive roulettelive s66 sicbo
  snooker table table_ro`);

const categories = names(`
  biliard carti jocuri-de-societate multiplayer poker remi ruleta sloturi table zaruri`);

const pieces = { k: 'king', q: 'queen', r: 'rook', b: 'bishop', n: 'knight', p: 'pawn' };
const chess = Object.entries({ w: 'ivory', b: 'ebony' }).flatMap(([side, colour]) =>
  Object.entries(pieces).map(([letter, piece]): Work => {
    const to = `public/games/sah/img/${side}${letter}`;
    const { make, ...work } = objectPicture(to, `chess ${piece} ${colour}`, 170);
    return {
      ...work,
      async make(file) {
        await make(file);
        await contour(file);
      },
    };
  }),
);

const ROULETTE = 'public/games/roulette/assets/img';
const chips = names('1 5 10 25 100 500 1000 5000').flatMap(value => [
  objectPicture(`${ROULETTE}/chip-${value}`, `chip ${value} plain`, 160),
  objectPicture(`${ROULETTE}/pile-${value}`, `pile ${value} 6 plain`, 200),
]);

const POKER = 'public/games/pokerro/img';
const poker = [
  objectPicture('public/games/poker/img/table', 'poker_room club --samples 40'),
  objectPicture('public/games/draw/img/table', 'poker_room saloon --samples 40'),
  objectPicture(`${POKER}/table`, 'poker_room ro --samples 40'),
  objectPicture('public/games/pokerlv/img/table', 'poker_room lv --samples 40'),
  objectPicture(`${POKER}/chips`, 'stacks', 123),
  objectPicture(`${POKER}/dealer`, 'button'),
];

const baccarat = objectPicture('public/games/baccarat/img/shoe', 'shoe');
const dealers = names('caribbean oasis trio').map(id =>
  objectPicture(`public/games/${id}/img/table`, `dealer_room ${id} --samples 32`),
);

const SICBO = 'public/games/sicbo/img';
const sicbo = [
  objectPicture(`${SICBO}/table`, 'lacquer_room --samples 40'),
  objectPicture(`${SICBO}/tray`, 'dice_tray tray', 870),
  objectPicture(`${SICBO}/bell`, 'dice_tray bell', 870),
];

/**
 * Returns the picture of a dice table. The page shows the bets and dice on top of this picture and
 * tilts them with CSS.
 */
const diceTable = (id: string): Work => ({
  to: `public/games/${id}/img/table.webp`,
  from: ['solid/pits.py', 'solid/objects/dice_pits.py'],
  make: file => blender('pits.py', [id], file),
});

const blackjack = [
  objectPicture('public/games/blackjack/img/table', 'blackjack_room oak --samples 12'),
  objectPicture('public/games/bj21/img/table', 'blackjack_room deco --samples 12'),
];

const CLASSIC = 'public/games/table/img';
const ROMANIAN = 'public/games/table_ro/img';
const backgammon = [
  objectPicture(`${CLASSIC}/board`, 'backgammon felt'),
  objectPicture(`${CLASSIC}/ck_cream`, 'flat_checker cream', 384),
  objectPicture(`${CLASSIC}/ck_red`, 'flat_checker red', 384),
  objectPicture(`${CLASSIC}/dice_ivory`, 'flat_die ivory', 864),
  objectPicture(`${CLASSIC}/dice_red`, 'flat_die red', 864),
  objectPicture(`${ROMANIAN}/board_wood`, 'backgammon wood'),
  objectPicture(`${ROMANIAN}/ck_light`, 'flat_checker light', 384),
  objectPicture(`${ROMANIAN}/ck_dark`, 'flat_checker dark', 384),
  objectPicture(`${ROMANIAN}/dice_black`, 'flat_die black', 864),
];

const MILL = 'public/games/moara/img';
const LUDO = 'public/games/nutesupara/img';
const toys = [
  objectPicture(`${MILL}/board`, 'mill_board --samples 20'),
  objectPicture(`${MILL}/room`, 'mill_room --samples 8'),
  objectPicture(`${MILL}/white`, 'mill_stone white --samples 24'),
  objectPicture(`${MILL}/black`, 'mill_stone black --samples 24'),
  objectPicture(`${LUDO}/board`, 'ludo_board --samples 16'),
  objectPicture(`${LUDO}/room`, 'ludo_room --samples 8'),
  objectPicture(`${LUDO}/rosu`, 'ludo_pawn red'),
  objectPicture(`${LUDO}/albastru`, 'ludo_pawn blue'),
  objectPicture(`${LUDO}/verde`, 'ludo_pawn green'),
  objectPicture(`${LUDO}/galben`, 'ludo_pawn yellow'),
];

/** Returns the banner at the top of a tournament's lobby. */
const banner = (to: string, game: string): Work => ({
  to: `public/games/${to}.webp`,
  from: ['solid/scene.py', `solid/scenes/turnee/${game}_hero.py`],
  make: file => blender('scene.py', [`turnee/${game}_hero`], file),
});
const banners = [
  ...names('remi remi_tabla sah table').map(game => banner(`turnee/img/${game}-hero`, game)),
  banner('turneu/img/hero', 'poker'),
];

/** Tournament tables with chairs for ten and for nine players. */
const tourneyTables = [
  objectPicture('public/games/turneu/img/masa', 'tourney_table 10'),
  objectPicture('public/games/turneu/img/masa-9', 'tourney_table 9'),
];

/** The jester that cards/decks.ts draws on the joker cards. */
const jester = objectPicture('art/cards/jester', 'jester', 700);

const machines = [
  objectPicture('public/games/starpoker/img/bg', 'cabinet star --samples 12'),
  objectPicture('public/games/starpoker/img/vp_logo', 'crest plate --samples 24'),
  objectPicture('public/games/starpoker/img/vp_art', 'winnings --samples 32'),
  objectPicture('public/games/doiari/img/bg', 'cabinet deuces --samples 12'),
  objectPicture('public/games/doiari/img/crest', 'crest deuces --samples 24'),
  objectPicture('public/games/doiari/img/ribbon', 'crest ribbon --samples 12'),
  objectPicture('public/games/vpdeluxe/img/bg', 'cabinet deluxe --samples 12'),
  objectPicture('public/games/vpdeluxe/img/crown', 'crest crown --samples 24'),
  objectPicture('public/games/vpdeluxe/img/fan', 'crest fan --samples 24'),
];

const PINBALL = 'public/games/pinball/img';
/** The game's field.json defines the walls and targets, so the pictures depend on it, too. */
const pinball = [
  objectPicture(`${PINBALL}/table`, 'pinball'),
  objectPicture(`${PINBALL}/rails`, 'pinball rails'),
].map(work => ({ ...work, from: [work.from, '../logic/pinball/field.json'].flat() }));

const trickTables = [
  objectPicture('public/games/whist/img/table', 'library --samples 12'),
  objectPicture('public/games/filcai/img/masa', 'inn --samples 10'),
];

/** Returns the still picture of a live table with its croupier. */
const live = (to: string, table: string): Work => ({
  to: `public/games/${to}.webp`,
  from: ['solid/live.py', `solid/tables/${table}.py`],
  make: file => blender('live.py', [table], file),
});
const liveClip = (game: string, table: string, clip: string, still: string, end: number): Work => ({
  to: `public/games/${game}/${clip}.webm`,
  from: ['solid/live.ts', 'solid/live.py', `solid/tables/${table}.py`],
  make: file => filmTable(table, clip, join(dirname(file), still), end, file),
});
const liveTables: Work[] = [
  live('bjlive/img/dPoster', 'blackjack'),
  live('pokerlive/img/poster', 'poker'),
  liveClip('bjlive', 'blackjack', 'deal', 'img/dPoster.webp', 6.65),
  liveClip('pokerlive', 'poker', 'deal', 'img/poster.webp', 7.42),
  liveClip('pokerlive', 'poker', 'board', 'img/poster.webp', 4.5),
  {
    to: 'public/games/pokerlive/img/back.webp',
    from: 'solid/tables/back.svg',
    make: file =>
      sharp(join(import.meta.dirname, 'tables/back.svg'))
        .resize({ width: 250 })
        .toFile(file),
  },
];

const LIVE_ROULETTE = 'public/games/roulettelive';
const liveRoulettePhoto = (name: string, words: string): Work => ({
  to: `${LIVE_ROULETTE}/img/${name}.webp`,
  from: 'solid/live_roulette.py',
  make: file => blender('live_roulette.py', words.split(' '), file),
});
/** Fades out the right edge of the picture, where the shadow would otherwise end abruptly. */
async function fadeOut(file: string): Promise<void> {
  const { data, info } = await sharp(file).png().toBuffer({ resolveWithObject: true });
  const { width, height } = info;
  const veil = `<svg width="${width}" height="${height}"><linearGradient id="v"><stop offset=".92"/><stop offset="1" stop-opacity="0"/></linearGradient><rect width="100%" height="100%" fill="url(#v)"/></svg>`;
  await sharp(data)
    .composite([{ input: Buffer.from(veil), blend: 'dest-in' }])
    .webp({ quality: 90 })
    .toFile(file);
}
// Rendered in high resolution, because the page zooms in on the wheel.
const turret = liveRoulettePhoto('turret', 'turret --samples 32 --size 5760');

const liveRoulette: Work[] = [
  liveRoulettePhoto('bg', 'table --samples 36'),
  {
    ...turret,
    async make(file) {
      turret.make(file);
      await fadeOut(file);
    },
  },
  objectPicture(`${LIVE_ROULETTE}/img/rotor`, 'live_wheel --samples 24'),
  {
    to: `${LIVE_ROULETTE}/spin.webm`,
    from: ['solid/live-roulette.ts', 'solid/live_roulette.py'],
    make: file => filmThrow(join(dirname(file), 'img/bg.webp'), file),
  },
];

const pool = names('biliard snooker').flatMap(kind =>
  names('table hall').map(
    (view): Work => ({
      to: `public/games/${kind}/img/${view}.webp`,
      from: 'solid/pool.py',
      make: file => blender('pool.py', [kind, view], file),
    }),
  ),
);

const parts = names('medal-1 medal-2 medal-3 gift cup drape-left drape-right');

export const solids: Work[] = [
  ...cards.map(id => scene(`carduri/${id}`, id)),
  ...characters.map(id => scene(`menu/char_${id}`, id)),
  ...categories.map(tile),
  scene('menu/lx_whist', 'whist'),
  scene('menu/mystery', 'mystery'),
  ...chess,
  objectPicture(`${ROULETTE}/bowl`, 'bowl'),
  objectPicture(`${ROULETTE}/rotor`, 'rotor 37'),
  objectPicture(`${ROULETTE}/rotor_us`, 'rotor 38'),
  ...chips,
  ...poker,
  jester,
  ...machines,
  baccarat,
  ...backgammon,
  ...dealers,
  ...sicbo,
  diceTable('barbut'),
  diceTable('craps'),
  ...blackjack,
  ...toys,
  ...banners,
  ...tourneyTables,
  ...trickTables,
  ...liveTables,
  ...pinball,
  ...liveRoulette,
  ...pool,
  ...parts.map(name => objectPicture(`site/base/pictures/${name}`, name.replace('-', ' '))),
  objectPicture('site/base/pictures/coin', 'coin', 160),
  objectPicture('public/assets/menu/chest', 'chest', 240),
];
