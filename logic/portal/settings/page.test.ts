import { expect, test } from 'vitest';
import { fieldOf } from '../../base/input.ts';
import type { LogicModule, Settings } from '../../base/records.ts';
import { baccaratRows, blackjackRows, rouletteRows } from '../../casino/config.ts';
import { GAMES, houseGames, matches } from '../../games.ts';
import * as published from '../../index.ts';
import { tableConfig } from '../../match/config.ts';
import { pokerTables } from '../../poker/config.ts';
import { maxSeats } from '../../poker/private-tables.ts';
import { POKER_ROOMS } from '../../poker/rooms.ts';
import { DEFAULTS, merge, type PortalSettings } from '../settings.ts';
import { GROUPS } from './accepted.ts';
import type { Fields } from './readers.ts';
import type { casinoTables } from './tables.ts';

// Generates docs/settings.md from the declarations of all settings, and checks that those of games
// reach the tables or rules.

const SECTIONS = new Set(Object.values(GROUPS).flatMap(group => Object.keys(group)));

const INTRO = `# Settings

All settings for \`settings.json\`. This page is generated: \`npx vitest run logic/portal/settings -u\` updates it.

A path like \`roulette.betSec\` stands for \`{ "roulette": { "betSec": 30 } }\`, and \`tables[].stake\` for a setting in each entry of the list \`tables\`. Settings that the file doesn't contain keep their default. A list replaces the whole default list.

In \`games.<game>\`, \`<game>\` is the id of a game. Most games have a section below, whose name is this id. The others are ${GAMES.filter(
  ({ id }) => !SECTIONS.has(id),
)
  .map(({ id, name }) => `\`${id}\` (${name})`)
  .join(', ')}.
`;

/** Returns the settings that the rules of a house game use; undefined for other games. */
function houseConfig(id: string, settings: Settings): unknown {
  const rules = fieldOf(published, String(fieldOf(fieldOf(houseGames, id), 'rules')));
  const { make } = Object(rules) as Partial<LogicModule>;
  return make?.({ settings, game: id }).C;
}

/** Returns the default settings of a game, also of one without a section in `DEFAULTS`. */
const defaultsOf = (id: string): unknown => ({
  enabled: true,
  ...Object(houseConfig(id, merge())),
  ...Object(fieldOf(DEFAULTS, id)),
});

/** The functions that read the betting tables, by section of the settings. */
const BETTING_TABLES: Record<keyof typeof casinoTables, (all: PortalSettings) => object[]> = {
  blackjack: blackjackRows,
  roulette: rouletteRows,
  baccarat: baccaratRows,
};

/**
 * Returns the configuration of a game's table. `section` contains settings for all tables of the
 * game, `row` those of this table.
 */
function tableWith(id: string, section: object, row: object): unknown {
  const own = { id: '', ...row };
  const settings = merge({ [id]: { ...section, tables: [own] } });
  if (matches.has(id)) return tableConfig(id, section, own, 1);
  if (id in POKER_ROOMS) return pokerTables(id, settings[id], maxSeats(id))[0];
  return BETTING_TABLES[id as keyof typeof casinoTables](settings)[0];
}

const code = (value: unknown) => (value === undefined ? '' : `\`${JSON.stringify(value)}\``);
const row = (...cells: string[]) => `| ${cells.join(' | ')} |`;

function rows(fields: Fields, defaults: unknown, path = ''): string[] {
  return Object.entries(fields).flatMap(([name, [reader, meaning, own]]) => {
    const fullPath = path + name;
    const usual = own ?? fieldOf(defaults, name);
    if (reader.fields) {
      const within = rows(reader.fields, path ? usual : defaultsOf(name), `${fullPath}.`);
      return [row(`**\`${fullPath}\`**`, '', '', `**${meaning}**`), ...within];
    }
    const inList =
      reader.rows && path ? { ...Object(tableWith(path.slice(0, -1), {}, {})), id: undefined } : {};
    return [
      row(`\`${fullPath}\``, code(usual), reader.accepts, meaning),
      ...rows(reader.rows ?? {}, inList, `${fullPath}[].`),
    ];
  });
}

test('docs/settings.md lists all settings (`npx vitest run logic/portal/settings -u` updates it)', async () => {
  const groups = Object.entries(GROUPS).map(([name, fields]) =>
    [
      `\n## ${name}\n`,
      row('path', 'default', 'accepted values', 'meaning'),
      row('---', '---', '---', '---'),
      ...rows(fields, DEFAULTS),
      '',
    ].join('\n'),
  );
  const remedy = 'Run npx vitest run logic/portal/settings -u';
  await expect(INTRO + groups.join(''), remedy).toMatchFileSnapshot('../../../docs/settings.md');
});

/** Settings that the server or the client reads itself. They aren't part of a table's configuration. */
const READ_ELSEWHERE = ['enabled', 'bots', 'botsPerTable', 'autoTables', 'defaultBuy'];

/**
 * Returns the accepted values that a description names: 1 and 4 for "a number from 1 to 4". For a
 * list of such numbers, returns one list of ones and one of fours.
 */
function namedValues(accepts: string): unknown[] {
  const [, length = 1, entry] =
    /^a list \[ \](?: of (\d+) values)?.*, each entry (.*)/.exec(accepts) ?? [];
  if (entry) return namedValues(entry).map(value => Array(Number(length)).fill(value));
  const named = accepts.match(/"[^"]*"|[\d.]+|true|false/g) ?? ['"a"', '"b"'];
  return named.map(value => JSON.parse(value));
}

/** Returns the settings whose value makes no difference to the table or rules. */
const withoutEffect = (fields: Fields, tableOf: (settings: object) => unknown): string[] =>
  Object.entries(fields)
    .filter(([name, [reader]]) => {
      if (READ_ELSEWHERE.includes(name) || reader.rows) return false;
      const values = new Set(namedValues(reader.accepts));
      const tables = [...values].map(value => JSON.stringify(tableOf({ [name]: value })));
      return values.size > 1 && new Set(tables).size === 1;
    })
    .map(([name]) => name);

test.each([
  ['Match games', "`extras` in the game's .facts.ts file"],
  ['Poker rooms', 'logic/poker/config.ts'],
  ['Betting tables', 'logic/casino/config.ts'],
])('%s: every setting reaches the tables', (group, place) => {
  const lost = Object.entries(GROUPS[group]).flatMap(([id, [{ fields = {} }]]) => [
    ...withoutEffect(fields, all => tableWith(id, all, {})).map(name => `${id}.${name}`),
    ...withoutEffect(fields.tables[0].rows!, row => tableWith(id, {}, row)).map(
      name => `${id}.tables[].${name}`,
    ),
  ]);
  expect(lost, `Pass these settings on to the tables in ${place}`).toEqual([]);
});

test('house games: every setting reaches the rules', () => {
  const lost = Object.keys(houseGames).flatMap(id => {
    const [{ fields = {} }] = GROUPS['Single-player casino games'][id];
    const configWith = (section: object) => houseConfig(id, merge({ [id]: section }));
    return withoutEffect(fields, configWith).map(name => `${id}.${name}`);
  });
  expect(lost, 'Read these settings in the rules, and return them as `C`').toEqual([]);
});

/** Returns the names of the settings that `read` reads from a section. */
function settingsRead(section: object, read: (observed: object) => unknown): string[] {
  const names = new Set<string>();
  const observed = new Proxy(section, {
    get(_, name) {
      names.add(String(name));
      return Reflect.get(section, name);
    },
    getOwnPropertyDescriptor(_, name) {
      names.add(String(name));
      return Reflect.getOwnPropertyDescriptor(section, name);
    },
  });
  read(observed);
  return [...names];
}

test('house games and match games: every setting that they read is declared', () => {
  const undeclared = (names: string[], fields: Fields, path: string) =>
    names.filter(name => !Object.hasOwn(fields, name)).map(name => `${path}.${name}`);

  const ofHouseGames = Object.keys(houseGames).flatMap(id => {
    const [{ fields = {} }] = GROUPS['Single-player casino games'][id];
    const names = settingsRead(Object(houseConfig(id, merge())), section =>
      houseConfig(id, { ...merge(), [id]: section }),
    );
    return undeclared(names, fields, id);
  });
  const ofMatchGames = [...matches.keys()].flatMap(id => {
    const [{ fields = {} }] = GROUPS['Match games'][id];
    const all = settingsRead({}, section => tableConfig(id, section, {}, 1));
    const own = settingsRead({}, row => tableConfig(id, {}, row, 1));
    return [
      ...undeclared(all, fields, id),
      ...undeclared(own, fields.tables[0].rows!, `${id}.tables[]`),
    ];
  });
  expect(
    [...ofHouseGames, ...ofMatchGames],
    'Declare these settings in logic/portal/settings/accepted.ts; until then, the portal refuses a settings.json that contains them',
  ).toEqual([]);
});
