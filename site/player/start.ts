import { inPhoneApp } from '../base/bridge.ts';
import { byId } from '../base/dom.ts';
import { invitedBy } from '../base/inviter.ts';
import { markOf } from '../base/mark.ts';
import { wait } from '../base/motion.ts';
import { scope } from '../base/scope.ts';
import { serverAddress } from '../base/server.ts';
import { device, tab } from '../base/storage.ts';
import { readAccount } from './account-data.ts';
import { reportSource } from './arrival.ts';
import { block } from './blocker.ts';
import { startDemo } from './demo.ts';
import { takeHandedToken } from './handed-account.ts';
import { announceDemo, resetDemoNotice, showOfflineBadge } from './offline-badge.ts';
import { link, type Prof, prof, wasMember } from './player.ts';
import { on, raise } from './player-events.ts';
import { readPrefs } from './prefs.ts';
import { probe } from './probe.ts';
import { listenToAppLinks, noteSignedOut, takeReturningSignIn } from './providers.ts';
import { openRealtime } from './realtime.ts';
import { reportLanguage } from './report-language.ts';
import { ApiError, afterReplies, NEXT_SESSION_MS, rest, tokenOf } from './rest.ts';
import { ENDED, endSessions, forgetToken, keepToken, recallToken } from './session.ts';
import { followSession } from './switch-account.ts';

/** Set in the tab's storage while the page reloads to let a registered player sign in again. */
const SIGN_IN_AGAIN = 'vq_sign_in_again';

let started: Promise<Prof> | undefined;

/**
 * Loads the player's account, or starts demo mode. All callers share one attempt; if the connection
 * fails, the next call tries again.
 */
export function ready(): Promise<Prof> {
  started ??= start().catch(error => {
    // For these two errors, the page already shows a message that covers it.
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
    else if (link.token && server !== undefined) announceDemo(server);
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
  const hadAccount = wasMember();
  void endSessions();
  await takeHandedToken();
  // At most three attempts: if the server refuses even new guests, the page must not keep creating
  // them.
  for (let tries = 1; ; tries++) {
    await takeReturningSignIn();
    if (!link.token) await signInAsGuest();
    try {
      await readAccount();
      break;
    } catch (error) {
      if (!(error instanceof ApiError) || error.status !== 401 || tries === 3) throw error;
      // Another page may just be registering the player, or have stored a new session.
      if (wasMember()) await wait(NEXT_SESSION_MS);
      const ended = link.token;
      recallToken();
      if (link.token === ended) forgetToken();
      if (hadAccount || wasMember()) tab.write(SIGN_IN_AGAIN, '1');
    }
  }
  // The player's session has ended, or the player has signed out on another page, so this one has
  // started as a guest.
  if (tab.read(SIGN_IN_AGAIN) && link.user?.guest) noteSignedOut();
  tab.remove(SIGN_IN_AGAIN);
  on('signedOut', () => {
    // After the session has ended, every further request raises this event. The message must not be
    // rebuilt while the player presses its button.
    if (byId('vqBlocker')) return;
    const signInAgain = (): void => {
      if (link.user?.guest === false) tab.write(SIGN_IN_AGAIN, '1');
      location.reload();
    };
    block(
      'AI FOST DECONECTAT',
      'Intră din nou în cont ca să joci mai departe.',
      signInAgain,
      'INTRĂ ÎN CONT',
    );
    // The next user of the device must not find anything behind the message.
    document.body.classList.add('signed-out');
    for (const field of document.querySelectorAll('input')) field.value = '';
  });
  addEventListener('storage', ({ key, oldValue, newValue }) => {
    const { token, user } = link;
    // Signing out applies to the whole device: the next user must not find another page that is still
    // signed in, even to another account. Guests play on.
    if (key === ENDED && token && user?.guest === false && newValue?.includes(markOf(token)))
      raise('signedOut', {});
    if (key !== 'veskora_token' || oldValue !== token) return;
    if (newValue !== null) void followSession(newValue);
    // The player may just be registering on this page.
    else afterReplies(() => link.token === token && raise('signedOut', {}));
  });
  resetDemoNotice();
  void reportSource();
  void reportLanguage();
  void openRealtime();
}

async function signInAsGuest(): Promise<void> {
  const reply = await rest('POST /api/auth/guest', { deviceId: deviceId(), ref: invitedBy() });
  // Meanwhile, the player may have signed in on another page.
  recallToken();
  if (!link.token) keepToken(tokenOf(reply));
}

/**
 * Returns this device's id. Anyone who knows it can open the guest account, so it has to be hard to
 * guess.
 */
function deviceId(): string {
  const known = device.read('veskora_device');
  if (known) return known;
  const bytes = crypto.getRandomValues(new Uint32Array(4));
  const made = [...bytes, Date.now()].map(n => n.toString(36)).join('');
  device.write('veskora_device', made);
  return made;
}

if (inPhoneApp()) void listenToAppLinks(ready).catch(() => {});
