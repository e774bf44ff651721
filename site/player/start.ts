import { inPhoneApp } from '../base/bridge.ts';
import { byId } from '../base/dom.ts';
import { scope } from '../base/scope.ts';
import { serverAddress } from '../base/server.ts';
import { device } from '../base/storage.ts';
import { readAccount } from './account.ts';
import { invitedBy, reportSource } from './arrival.ts';
import { block } from './blocker.ts';
import { startDemo } from './demo.ts';
import { on } from './events.ts';
import { forgetDemo, showOfflineBadge, tellOfDemo } from './offline-badge.ts';
import { forgetToken, link, type Prof, prof, recallToken, wasMember } from './player.ts';
import { readPrefs } from './prefs.ts';
import { probe } from './probe.ts';
import { listenToAppLinks, noteSignedOut, takeReturningSignIn } from './providers.ts';
import { openRealtime } from './realtime.ts';
import { ApiError, signIn } from './rest.ts';
import { tellLanguage } from './told-language.ts';

let started: Promise<Prof> | undefined;

/** Starts the account link once; every screen waits for it. */
export function ready(): Promise<Prof> {
  started ??= start().catch(error => {
    // These two have put up a screen of their own.
    if (error.code !== 'maintenance' && error.code !== 'banned') {
      started = undefined;
      const text = error.message || 'Nu mă pot conecta la server.';
      block('FĂRĂ CONEXIUNE', text, () => location.reload());
    }
    throw error;
  });
  return started;
}

async function start(): Promise<Prof> {
  Object.assign(prof, readPrefs());
  recallToken();
  const config = scope.VESK_CONFIG ?? { localFallback: true };
  const offlineCapable = inPhoneApp() && Boolean(config.appServer);
  const server = serverAddress(config.server, config.appServer);

  if (server !== undefined && (await probe(server))) {
    link.mode = 'remote';
    link.base = server;
    await connect();
  } else if (offlineCapable ? config.offlineDemo !== false : config.localFallback) {
    startDemo();
    link.offline = offlineCapable;
    if (offlineCapable) showOfflineBadge(config.appServer!);
    else if (link.token && server !== undefined) tellOfDemo(server);
  } else {
    await new Promise<void>(retry =>
      block(
        'FĂRĂ CONEXIUNE',
        'Nu mă pot conecta la server. Verifică internetul și încearcă din nou.',
        retry,
      ),
    );
    return start();
  }
  return prof;
}

async function connect(): Promise<void> {
  // Three tries: a server that refuses even a new guest must not be asked for guests forever.
  for (let tries = 1; ; tries++) {
    await takeReturningSignIn();
    if (!link.token) await signInAsGuest();
    try {
      await readAccount();
      break;
    } catch (error) {
      if (!(error instanceof ApiError) || error.status !== 401 || tries === 3) throw error;
      forgetToken();
      if (wasMember()) noteSignedOut();
    }
  }
  on('signedOut', () => {
    // Every further call is refused, too; the button must stay under the finger.
    if (byId('vqBlocker')) return;
    block(
      'AI FOST DECONECTAT',
      'Intră din nou în cont ca să joci mai departe.',
      () => location.reload(),
      'INTRĂ ÎN CONT',
    );
  });
  forgetDemo();
  void reportSource();
  void tellLanguage();
  void openRealtime();
}

const signInAsGuest = () =>
  signIn('POST /api/auth/guest', { deviceId: deviceId(), ref: invitedBy() });

/** Whoever knows this id opens the guest account, so it comes from the strong random source. */
function deviceId(): string {
  const known = device.read('veskora_device');
  if (known) return known;
  const bytes = crypto.getRandomValues(new Uint32Array(4));
  const made = [...bytes, Date.now()].map(n => n.toString(36)).join('');
  device.write('veskora_device', made);
  return made;
}

if (inPhoneApp()) void listenToAppLinks(ready).catch(() => {});
