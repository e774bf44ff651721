import { join, resolve } from 'node:path';

export const DATA_FILE = 'portal.db';

/** An error at the start that the operator sees as a plain sentence, without a stack trace. */
export class StartError extends Error {
  readonly code: 'data' | 'port' | 'host';

  constructor(code: StartError['code'], sentence: string) {
    super(sentence);
    this.code = code;
  }
}

/**
 * The disk is full or can't be written. The latest changes are lost, and the portal must restart to
 * make the tables match the saved credit again.
 */
export class DiskError extends Error {}

/**
 * Converts errors of the data folder into a message that the operator understands; returns other
 * errors unchanged.
 */
export function explainStartError(folder: string, error: unknown): unknown {
  const { code = '', message } = error as NodeJS.ErrnoException;
  if (/^(ENOSPC|EDQUOT|SQLITE_FULL|SQLITE_IOERR)/.test(code)) {
    return new DiskError(`Cannot write to the data folder ${folder}: ${message}.`);
  }
  if (
    /^(EACCES|EPERM|EROFS|EEXIST|ENOENT|ENOTDIR)$/.test(code) ||
    /^ConnectionFailed/.test(message)
  ) {
    const remedy = /^(EACCES|EPERM)$/.test(code)
      ? ` If it belongs to another user, run: sudo chown -R ${process.getuid?.()} ${resolve(folder)}`
      : '';
    return new StartError(
      'data',
      `Cannot write to the data folder ${folder}: ${message}.${remedy}`,
    );
  }
  if (code === 'SQLITE_BUSY') {
    return new StartError('data', `${join(folder, DATA_FILE)} is locked by another program.`);
  }
  if (!code.startsWith('SQLITE')) return error;
  return new StartError(
    'data',
    `The database ${join(folder, DATA_FILE)} cannot be opened: ${message}. Replace it with a backup.`,
  );
}
