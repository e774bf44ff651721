import { join } from 'node:path';

export const DATA_FILE = 'portal.db';

/** A sentence for whoever starts the portal, in place of a stack trace. */
export class StartError extends Error {
  readonly code: 'data' | 'port' | 'host';

  constructor(code: StartError['code'], sentence: string) {
    super(sentence);
    this.code = code;
  }
}

/**
 * The disk takes nothing more. What was played in this moment is lost, and only a new start brings
 * tables and credit together.
 */
export class Unwritable extends Error {}

/** What an error of the data folder means for whoever starts the portal on it. */
export function startFault(folder: string, error: unknown): unknown {
  const { code = '', message } = error as NodeJS.ErrnoException;
  if (/^(ENOSPC|EDQUOT|SQLITE_FULL|SQLITE_IOERR)/.test(code)) {
    return new Unwritable(`The data folder ${folder} takes nothing more: ${message}.`);
  }
  if (/^(EACCES|EPERM|EROFS|EEXIST|ENOTDIR)$/.test(code) || /^ConnectionFailed/.test(message)) {
    return new StartError('data', `The data folder ${folder} cannot be written.`);
  }
  if (code === 'SQLITE_BUSY') {
    return new StartError('data', `Another program is using ${join(folder, DATA_FILE)}.`);
  }
  if (!code.startsWith('SQLITE')) return error;
  return new StartError(
    'data',
    `${join(folder, DATA_FILE)}: ${message}. Put a backup in its place.`,
  );
}
