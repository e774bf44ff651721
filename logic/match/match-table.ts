import { BOT_NAMES } from './names.ts';
import { MatchTable as Table } from './table.ts';

export const MatchTable = { MatchTable: Table, BOT_NAMES };
