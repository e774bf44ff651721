import { accessSync, chmodSync, closeSync, constants, mkdirSync, openSync } from 'node:fs';
import { join } from 'node:path';
import Database from 'libsql';
import { copyOpenFile } from './copy.ts';
import { type FolderLock, lockFolder, OWNER_ONLY } from './lock.ts';
import { additions, migrations } from './migrations.ts';
import { checkNotBackup, prepareDataFile } from './restore.ts';
import { DATA_FILE, DiskError, explainStartError, StartError } from './start-errors.ts';

type Value = string | number | null;

export interface Store {
  get<T>(sql: string, ...values: Value[]): T | undefined;
  all<T>(sql: string, ...values: Value[]): T[];
  /** Returns the number of changed rows and the id of the inserted row. */
  run(sql: string, ...values: Value[]): { changes: number; id: number };
  /**
   * Runs `work` as a transaction: if it throws, all its changes are undone, and events that it
   * queued with `whenSafe` are not sent. Calls can be nested.
   */
  atomic<T>(work: () => T): T;
  /**
   * Runs `callback` when all changes so far are saved on disk, which may be at once. Responses and
   * events that tell clients about a change must be sent through this method.
   */
  whenSafe(callback: () => void): void;
  /** Copies all current data to another file, without interrupting the portal. */
  copy(file: string): Promise<void>;
  /**
   * Saves this portal's URL, for the error message of a second portal started on the same folder.
   */
  saveUrl(url: string): void;
  /** True after the portal has closed. Delayed work must then not use the store any more. */
  readonly closed: boolean;
  close(): void;
}

/** After this many changed pages, SQLite moves them from the write-ahead log to the data file. */
const CHECKPOINT_PAGES = 1000;

/**
 * Opens the database. All changes made in the same turn of the event loop are one transaction. A
 * table that pays several players therefore pays all or none, even if the power fails, and a
 * hundred simultaneous calls need only one write to the disk.
 */
export function openStore(folder: string): Store {
  const { db, lock } = openFolder(folder);
  const stopped = new AbortController();
  const openStatementCache = () => {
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
  const statement = openStatementCache();
  /**
   * Prepared statements for `get` only. If `all` has used a statement before, or `get` has failed, the
   * driver's `get` ignores the new values and returns the row for the earlier ones.
   */
  let rowStatement = openStatementCache();
  let writing = false;
  let nextSaveAt = 0;
  let waitingCallbacks: (() => void)[] = [];

  function write(sql: string, values: Value[]) {
    if (!writing) {
      statement('BEGIN IMMEDIATE').run();
      writing = true;
      setImmediate(saveInTurn);
    }
    return statement(sql).run(...values);
  }

  /**
   * Saving blocks the whole server. A pause after each save keeps the server free for at least half
   * of the time.
   */
  function saveInTurn(): void {
    const rest = nextSaveAt - performance.now();
    if (rest > 0) setTimeout(save, rest);
    else save();
  }

  function save(): void {
    if (!writing) return;
    const began = performance.now();
    try {
      statement('COMMIT').run();
    } catch (error) {
      throw new DiskError('Writing to the data folder failed.', { cause: error });
    }
    writing = false;
    nextSaveAt = 2 * performance.now() - began;
    const callbacks = waitingCallbacks;
    waitingCallbacks = [];
    for (const callback of callbacks) {
      try {
        callback();
      } catch (error) {
        console.error(error);
      }
    }
  }

  return {
    get<T>(sql: string, ...values: Value[]) {
      try {
        return rowStatement(sql).get(...checked(values)) as T | undefined;
      } catch (error) {
        rowStatement = openStatementCache();
        throw error;
      }
    },
    all: <T>(sql: string, ...values: Value[]) => statement(sql).all(...checked(values)) as T[],
    run(sql, ...values) {
      const done = write(sql, checked(values));
      return { changes: done.changes, id: Number(done.lastInsertRowid) };
    },
    atomic(work) {
      write('SAVEPOINT step', []);
      const queued = waitingCallbacks.length;
      try {
        return work();
      } catch (error) {
        statement('ROLLBACK TO step').run();
        waitingCallbacks.length = queued;
        throw error;
      } finally {
        statement('RELEASE step').run();
      }
    },
    whenSafe(callback) {
      if (writing) waitingCallbacks.push(callback);
      else callback();
    },
    async copy(file) {
      save();
      // Without checkpoints, the data file doesn't change during the copy. New changes go to the
      // write-ahead log.
      statement('PRAGMA wal_autocheckpoint = 0').get();
      try {
        statement('PRAGMA wal_checkpoint(TRUNCATE)').get();
        await copyOpenFile(join(folder, DATA_FILE), file, stopped.signal);
      } finally {
        if (db.open) statement(`PRAGMA wal_autocheckpoint = ${CHECKPOINT_PAGES}`).get();
      }
    },
    saveUrl: lock.saveUrl,
    get closed() {
      return stopped.signal.aborted;
    },
    close() {
      stopped.abort();
      save();
      // The driver keeps a closed file open for a while. Leaving WAL mode releases it at once.
      statement('PRAGMA journal_mode = DELETE').get();
      db.exec('PRAGMA locking_mode = NORMAL; SELECT 1 FROM players LIMIT 1');
      db.close();
      lock.release();
    },
  };
}

/**
 * Throws if a value isn't of type `Value`, because such a value would make the driver crash the
 * whole process.
 */
function checked(values: Value[]): Value[] {
  for (const value of values) {
    if (value !== null && typeof value !== 'string' && typeof value !== 'number') {
      throw new TypeError(`A ${typeof value} cannot be stored`);
    }
  }
  return values;
}

function openFolder(folder: string): { db: Database.Database; lock: FolderLock } {
  let lock: FolderLock | undefined;
  try {
    checkNotBackup(folder);
    mkdirSync(folder, { recursive: true });
    accessSync(folder, constants.W_OK);
    lock = lockFolder(folder);
    prepareDataFile(folder);
    return { db: openFile(folder), lock };
  } catch (error) {
    lock?.release();
    throw explainStartError(folder, error);
  }
}

function openFile(folder: string): Database.Database {
  const file = join(folder, DATA_FILE);
  // The file contains sessions and messages, so only the portal's own user may read it.
  closeSync(openSync(file, 'a', OWNER_ONLY));
  chmodSync(file, OWNER_ONLY);
  const db = new Database(file);
  try {
    // The exclusive lock prevents other programs from changing the data while the portal is
    // running. `secure_delete` overwrites deleted data, such as the messages of deleted accounts.
    db.exec(
      `PRAGMA locking_mode = EXCLUSIVE; PRAGMA journal_mode = WAL; PRAGMA synchronous = FULL;
       PRAGMA secure_delete = ON`,
    );
    upgrade(db, folder);
    return db;
  } catch (error) {
    db.close();
    throw error;
  }
}

/** Runs the migrations that this data file hasn't had yet. */
function upgrade(db: Database.Database, folder: string): void {
  const { user_version: done } = db.prepare('PRAGMA user_version').get() as {
    user_version: number;
  };
  if (done > migrations.length) {
    throw new StartError(
      'data',
      `The data folder ${folder} was written by a newer version of the portal. Start that version again, or restore the backup from before the update.`,
    );
  }
  // Runs all migrations in one transaction, so that the previous version can still open the data if
  // one of them fails.
  db.exec('BEGIN');
  for (let next = done; next < migrations.length; next++) {
    try {
      db.exec(`${migrations[next]} PRAGMA user_version = ${next + 1};`);
    } catch (error) {
      const { code, message } = error as NodeJS.ErrnoException;
      // Other errors are faults of the disk or the data file, not of the migration.
      if (!/^SQLITE_(ERROR|CONSTRAINT)/.test(`${code}`)) throw error;
      throw new StartError(
        'data',
        `Migration ${next + 1} of the database has failed: ${message}. The data is unchanged. Start the previous version of the portal until the migration is corrected.`,
      );
    }
  }
  db.exec(`${additions} COMMIT`);
}
