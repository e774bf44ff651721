import { accessSync, chmodSync, closeSync, constants, mkdirSync, openSync } from 'node:fs';
import { join } from 'node:path';
import Database from 'libsql';
import { copyOpenFile } from './copy.ts';
import { DATA_FILE, StartError, startFault, Unwritable } from './fault.ts';
import { type Hold, holdFolder, OWNER_ONLY } from './lock.ts';
import { migrations } from './migrations.ts';
import { layReady, refuseBackup } from './restore.ts';

type Value = string | number | null;

export interface Store {
  get<T>(sql: string, ...values: Value[]): T | undefined;
  all<T>(sql: string, ...values: Value[]): T[];
  /** Returns how many rows it changed and the id of a new one. */
  run(sql: string, ...values: Value[]): { changes: number; id: number };
  /** All of it or nothing: what is written inside is undone when it throws. Calls may nest. */
  atomic<T>(work: () => T): T;
  /**
   * Runs it once all that was written so far is safe on disk: at the end of this moment, or at once
   * when nothing is under way. Whatever others learn of a change goes through here.
   */
  whenSafe(tell: () => void): void;
  /** Writes all that there is by now into another file, while the portal goes on. */
  copy(file: string): Promise<void>;
  /** Tells whoever starts a second portal on this folder where players reach this one. */
  openAt(url: string): void;
  /** The portal has ended: what was still to happen later finds nothing. */
  readonly closed: boolean;
  close(): void;
}

/** After so many new pages they are taken over from the log into the data file. */
const CHECKPOINT_PAGES = 1000;

/**
 * All that is written in one moment, up to the next turn of the event loop, is one transaction. A
 * table that pays its players one after the other thus pays all or none, whenever the power fails,
 * and a hundred calls at once wait for the disk once.
 */
export function openStore(folder: string): Store {
  const { db, hold } = openFolder(folder);
  const stopped = new AbortController();
  const keep = () => {
    const prepared = new Map<string, Database.Statement>();
    return (sql: string): Database.Statement => {
      let found = prepared.get(sql);
      if (!found) {
        found = db.prepare(sql);
        prepared.set(sql, found);
      }
      return found;
    };
  };
  const statement = keep();
  /** After `all`, a statement's `get` would still answer for the values of before. */
  const single = keep();
  let writing = false;
  let restUntil = 0;
  let untold: (() => void)[] = [];

  function write(sql: string, values: Value[]) {
    if (!writing) {
      statement('BEGIN IMMEDIATE').run();
      writing = true;
      setImmediate(saveInTurn);
    }
    return statement(sql).run(...values);
  }

  /** Everything stands still while the disk writes, so it gets half of the time at most. */
  function saveInTurn(): void {
    const rest = restUntil - performance.now();
    if (rest > 0) setTimeout(save, rest);
    else save();
  }

  function save(): void {
    if (!writing) return;
    const began = performance.now();
    try {
      statement('COMMIT').run();
    } catch (error) {
      throw new Unwritable('The data folder cannot be written.', { cause: error });
    }
    writing = false;
    restUntil = 2 * performance.now() - began;
    const news = untold;
    untold = [];
    for (const tell of news) {
      try {
        tell();
      } catch (error) {
        console.error(error);
      }
    }
  }

  return {
    get: <T>(sql: string, ...values: Value[]) =>
      single(sql).get(...checked(values)) as T | undefined,
    all: <T>(sql: string, ...values: Value[]) => statement(sql).all(...checked(values)) as T[],
    run(sql, ...values) {
      const done = write(sql, checked(values));
      return { changes: done.changes, id: Number(done.lastInsertRowid) };
    },
    atomic(work) {
      write('SAVEPOINT step', []);
      try {
        return work();
      } catch (error) {
        statement('ROLLBACK TO step').run();
        throw error;
      } finally {
        statement('RELEASE step').run();
      }
    },
    whenSafe(tell) {
      if (writing) untold.push(tell);
      else tell();
    },
    async copy(file) {
      save();
      // Until the next checkpoint the data file stays as it is: news go into the log beside it.
      statement('PRAGMA wal_autocheckpoint = 0').get();
      try {
        statement('PRAGMA wal_checkpoint(TRUNCATE)').get();
        await copyOpenFile(join(folder, DATA_FILE), file, stopped.signal);
      } finally {
        if (db.open) statement(`PRAGMA wal_autocheckpoint = ${CHECKPOINT_PAGES}`).get();
      }
    },
    openAt: hold.openAt,
    get closed() {
      return stopped.signal.aborted;
    },
    close() {
      stopped.abort();
      save();
      // The driver keeps the file open for a while; leaving this mode gives it free at once.
      statement('PRAGMA journal_mode = DELETE').get();
      db.exec('PRAGMA locking_mode = NORMAL; SELECT 1 FROM players LIMIT 1');
      db.close();
      hold.release();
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

function openFolder(folder: string): { db: Database.Database; hold: Hold } {
  let hold: Hold | undefined;
  try {
    refuseBackup(folder);
    mkdirSync(folder, { recursive: true });
    accessSync(folder, constants.W_OK);
    hold = holdFolder(folder);
    layReady(folder);
    return { db: openFile(folder), hold };
  } catch (error) {
    hold?.release();
    throw startFault(folder, error);
  }
}

function openFile(folder: string): Database.Database {
  const file = join(folder, DATA_FILE);
  // Sign-ins and messages are nobody else's business.
  closeSync(openSync(file, 'a', OWNER_ONLY));
  chmodSync(file, OWNER_ONLY);
  const db = new Database(file);
  try {
    // Whoever looks into the file with other programs must not change it while it is open here.
    db.exec(
      'PRAGMA locking_mode = EXCLUSIVE; PRAGMA journal_mode = WAL; PRAGMA synchronous = FULL',
    );
    upgrade(db, folder);
    return db;
  } catch (error) {
    db.close();
    throw error;
  }
}

/** Brings a file of an earlier portal to what this one works with. */
function upgrade(db: Database.Database, folder: string): void {
  const { user_version: done } = db.prepare('PRAGMA user_version').get() as {
    user_version: number;
  };
  if (done > migrations.length) {
    throw new StartError('data', `The data folder ${folder} belongs to a newer portal than this.`);
  }
  for (let next = done; next < migrations.length; next++) {
    db.exec(`BEGIN; ${migrations[next]} PRAGMA user_version = ${next + 1}; COMMIT`);
  }
}
