import { expect, test } from 'vitest';
import { fieldOf } from '../../base/input.ts';
import { baccaratRows, blackjackRows, rouletteRows } from '../../casino/config.ts';
import { GAMES, houseGames, matches } from '../../games.ts';
import * as published from '../../index.ts';
import { tableConfig } from '../../match/config.ts';
import { pokerTables } from '../../poker/config.ts';
import { maxSeats } from '../../poker/private-tables.ts';
import { DEFAULTS, merge } from '../settings.ts';
import { GROUPS } from './accepted.ts';
import type { Fields, Reader } from './readers.ts';

// Generates docs/settings.md from the declarations of all settings, and checks that those of tables
// reach the tables.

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

/** Returns the default settings of a game, also of one without a section in `DEFAULTS`. */
function defaultsOf(id: string): unknown {
  const rules = fieldOf(published, String(fieldOf(fieldOf(houseGames, id), 'rules')));
  const { cfgOf } = Object(rules) as { cfgOf?: (settings: object, game: string) => object };
  return { enabled: true, ...cfgOf?.({}, id), ...Object(fieldOf(DEFAULTS, id)) };
}

/**
 * Returns the configuration of a game's table. `section` contains settings for all tables of the
 * game, `row` those of this table.
 */
function tableWith(id: string, section: object, row: object): unknown {
  const own = { id: '', ...row };
  const settings = merge({ [id]: { ...section, tables: [own] } });
  if (matches.has(id)) return tableConfig(id, section, own, 1);
  if (id === 'blackjack') return blackjackRows(settings)[0];
  if (id === 'roulette') return rouletteRows(settings)[0];
  if (id === 'baccarat') return baccaratRows(settings)[0];
  return pokerTables(id, settings[id], maxSeats(id))[0];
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

/** Returns the accepted values that a description names: 1 and 4 for "a number from 1 to 4". */
const namedValues = ({ accepts }: Reader): unknown[] =>
  (accepts.match(/"[^"]*"|[\d.]+|true|false/g) ?? ['"a"', '"b"']).map(value => JSON.parse(value));

/** Returns the settings whose value makes no difference to the table. */
const withoutEffect = (fields: Fields, tableOf: (settings: object) => unknown): string[] =>
  Object.entries(fields)
    .filter(([name, [reader]]) => {
      if (READ_ELSEWHERE.includes(name) || reader.rows) return false;
      const values = new Set(namedValues(reader));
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
