import { expect, test } from 'vitest';
import { fieldOf } from '../../base/input.ts';
import { blackjackRows, rouletteRows } from '../../casino/config.ts';
import { GAMES, matches } from '../../games.ts';
import * as published from '../../index.ts';
import { tableConfig } from '../../match/config.ts';
import { pokerTables } from '../../poker/config.ts';
import { maxSeats } from '../../poker/private-tables.ts';
import { HOUSE_GAMES } from '../operations.ts';
import { DEFAULTS, merge } from '../settings.ts';
import { GROUPS } from './accepted.ts';
import type { Fields } from './readers.ts';

// Generates docs/settings.md from the declarations of all settings.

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
  const rules = fieldOf(published, String(fieldOf(fieldOf(HOUSE_GAMES, id), 'rules')));
  const { cfgOf } = Object(rules) as { cfgOf?: (settings: object, game: string) => object };
  return { enabled: true, ...cfgOf?.({}, id), ...Object(fieldOf(DEFAULTS, id)) };
}

/** Returns the default settings of a game's tables. */
function tableDefaults(id: string): unknown {
  const tables = [{ id: '' }];
  if (matches.has(id)) return tableConfig(id, {}, {}, 1);
  if (id === 'blackjack') return blackjackRows(merge({ blackjack: { tables } }))[0];
  if (id === 'roulette' || id === 'baccarat')
    return rouletteRows(merge({ roulette: { tables } }))[0];
  return pokerTables(id, { tables }, maxSeats(id))[0];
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
      reader.rows && path ? { ...Object(tableDefaults(path.slice(0, -1))), id: undefined } : {};
    return [
      row(`\`${fullPath}\``, code(usual), reader.accepts, meaning),
      ...rows(reader.rows ?? {}, inList, `${fullPath}[].`),
    ];
  });
}

test('docs/settings.md lists all settings as they are declared', async () => {
  const groups = Object.entries(GROUPS).map(([name, fields]) =>
    [
      `\n## ${name}\n`,
      row('path', 'default', 'accepted values', 'meaning'),
      row('---', '---', '---', '---'),
      ...rows(fields, DEFAULTS),
      '',
    ].join('\n'),
  );
  await expect(INTRO + groups.join('')).toMatchFileSnapshot('../../../docs/settings.md');
});
