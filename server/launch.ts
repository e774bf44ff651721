import { DiskError, explainStartError, StartError } from './base/start-errors.ts';
import { type Portal, type PortalOptions, startPortal } from './portal.ts';

const USUAL_PORT = 7700;
/** Exit code that tells `portal.mjs` to start the portal again after a pause. */
const RESTART_EXIT_CODE = 75;

/** Signals that stop the portal, and their usual causes. */
const STOP_SIGNALS: Partial<Record<NodeJS.Signals, string>> = {
  SIGINT: 'Ctrl-C was pressed',
  SIGHUP: 'its terminal was closed',
  SIGTERM: 'the system or another program asked it to',
};

interface Launch extends Pick<PortalOptions, 'handler'> {
  /** Called after the portal has closed, to stop what the caller started beside it. */
  stopped?: () => unknown;
}

/** Adds the time to every log entry. */
function logTimes(): void {
  for (const level of ['log', 'error'] as const) {
    const write = console[level];
    console[level] = (...said) => write(new Date().toISOString(), ...said);
  }
}

/**
 * Runs the portal, configured by environment variables, until the process receives a stop signal.
 */
export async function launch({ handler, stopped }: Launch = {}): Promise<void> {
  logTimes();
  const { PORT, DATA, HOST, DOOR, APP_SERVER, PROXY } = process.env;
  const options = {
    data: DATA || 'data',
    host: HOST || undefined,
    address: APP_SERVER?.replace(/\/$/, ''),
    door: DOOR === '1',
    proxy: PROXY,
    handler,
  };
  // An error in one table's timer must not stop everybody's games. Credit stays correct, because
  // every change of it is atomic.
  process.on('uncaughtException', error => {
    console.error(error);
    if (error instanceof DiskError) process.exit(RESTART_EXIT_CODE);
  });
  // The games must go on even if the log can't be written, for example because its disk is full or
  // the terminal was closed. Once the disk has space again, logging continues.
  for (const log of [process.stdout, process.stderr]) log.on('error', () => {});
  // The channel to `portal.mjs` closes when that process ends, even if it was killed.
  process.on('disconnect', () => {
    console.log('The process that started the server has ended.');
    process.kill(process.pid, 'SIGTERM');
  });
  try {
    const portal = PORT
      ? await startPortal({ ...options, port: readPort(PORT) })
      : await startAnywhere(options);
    let stopping = false;
    const stop = async (signal: NodeJS.Signals): Promise<void> => {
      if (stopping) return;
      stopping = true;
      console.log(`The portal stops, because ${STOP_SIGNALS[signal]} (${signal}).`);
      try {
        await portal.close();
        await stopped?.();
      } finally {
        process.exit();
      }
    };
    for (const signal of Object.keys(STOP_SIGNALS)) process.on(signal, stop);
    console.log(`The portal is running at ${portal.url}`);
  } catch (error) {
    const fault = explainStartError(options.data, error);
    const known = fault instanceof StartError || fault instanceof DiskError;
    console.error(known ? fault.message : fault);
    process.exit(fault instanceof DiskError ? RESTART_EXIT_CODE : 1);
  }
}

function readPort(text: string): number {
  const port = Number(text);
  if (Number.isInteger(port) && port >= 0 && port < 65536) return port;
  throw new StartError('port', `PORT must be a number from 0 to 65535, not "${text}".`);
}

/**
 * Uses the default port if it is free, otherwise any other. Browsers store sign-ins by address and
 * port, so players stay signed in only if the port stays the same.
 */
async function startAnywhere(options: Omit<PortalOptions, 'port'>): Promise<Portal> {
  try {
    return await startPortal({ ...options, port: USUAL_PORT });
  } catch (error) {
    if (!(error instanceof StartError && error.code === 'port')) throw error;
    return startPortal({ ...options, port: 0 });
  }
}
