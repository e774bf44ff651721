import { accessSync, constants, mkdirSync } from 'node:fs';
import { join } from 'node:path';
import Database from 'libsql';
import { schema } from './schema.ts';

type Value = string | number | null;

export interface Store {
  get<T>(sql: string, ...values: Value[]): T | undefined;
  all<T>(sql: string, ...values: Value[]): T[];
  /** Returns how many rows it changed and the id of a new one. */
  run(sql: string, ...values: Value[]): { changes: number; id: number };
  /** All of it or nothing: what is written inside is undone when it throws. Calls may nest. */
  atomic<T>(work: () => T): T;
  close(): void;
}

/** A sentence for whoever starts the portal, in place of a stack trace. */
export class StartError extends Error {
  readonly code: 'data' | 'port' | 'host';

  constructor(code: StartError['code'], sentence: string) {
    super(sentence);
    this.code = code;
  }
}

export function openStore(folder: string): Store {
  const db = openFile(folder);
  const prepared = new Map<string, Database.Statement>();
  const statement = (sql: string): Database.Statement => {
    let found = prepared.get(sql);
    if (!found) {
      found = db.prepare(sql);
      prepared.set(sql, found);
    }
    return found;
  };
  let inside = false;

  return {
    get: <T>(sql: string, ...values: Value[]) =>
      statement(sql).get(...checked(values)) as T | undefined,
    all: <T>(sql: string, ...values: Value[]) => statement(sql).all(...checked(values)) as T[],
    run(sql, ...values) {
      const done = statement(sql).run(...checked(values));
      return { changes: done.changes, id: Number(done.lastInsertRowid) };
    },
    atomic(work) {
      if (inside) return work();
      statement('BEGIN IMMEDIATE').run();
      inside = true;
      try {
        const result = work();
        statement('COMMIT').run();
        return result;
      } catch (error) {
        statement('ROLLBACK').run();
        throw error;
      } finally {
        inside = false;
      }
    },
    close() {
      // The driver keeps the file open for a while; leaving this mode gives it free at once.
      statement('PRAGMA journal_mode = DELETE').get();
      db.exec('PRAGMA locking_mode = NORMAL; SELECT 1 FROM players LIMIT 1');
      db.close();
    },
  };
}

/** The driver ends the whole program over a value of another kind; here it is just an error. */
function checked(values: Value[]): Value[] {
  for (const value of values) {
    if (value !== null && typeof value !== 'string' && typeof value !== 'number') {
      throw new TypeError(`A ${typeof value} cannot be stored`);
    }
  }
  return values;
}

function openFile(folder: string): Database.Database {
  try {
    mkdirSync(folder, { recursive: true });
    accessSync(folder, constants.W_OK);
  } catch {
    throw new StartError('data', `The data folder ${folder} cannot be written.`);
  }
  const db = new Database(join(folder, 'portal.db'));
  try {
    // Only one portal may move credit on one data file, so it is held for as long as it is open.
    db.exec(
      'PRAGMA locking_mode = EXCLUSIVE; PRAGMA journal_mode = WAL; PRAGMA synchronous = NORMAL',
    );
    db.exec(schema);
  } catch (error) {
    db.close();
    if (/locked|busy/i.test(String(error))) {
      throw new StartError('data', `Another portal is using the data folder ${folder}.`);
    }
    throw error;
  }
  return db;
}
