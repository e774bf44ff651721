import { fieldOf, record } from '../../../../logic/base/input.ts';
import { gameHref, rootHref } from '../../../base/addresses.ts';
import { phonePlugin } from '../../../base/bridge.ts';
import { afterLeavingSeat, goHome } from '../../../base/navigation.ts';
import { scope } from '../../../base/scope.ts';
import { VeskProfile } from '../../../player/profile.ts';

// Push notifications from the game server, which the phone shows even if the app is closed.

const NOT_BUILT = 'Notificările nu sunt încă pornite în această versiune a aplicației.';
const NOT_ALLOWED = 'Permite notificările pentru Veskora din setările telefonului.';

let token = '';
let sent = '';
let listening = false;
let pushConfigured: Promise<boolean> | undefined;

/** Whether the game server has received this phone's push token. */
export const isTokenSent = (): boolean => sent !== '';

async function readPushConfig(): Promise<boolean> {
  const file = await fetch(rootHref('fcm.json'), { cache: 'no-store' });
  return file.ok && fieldOf(await file.json(), 'on') === true;
}

/**
 * Whether the app was built with the push service's settings. Without them, the push plugin would
 * crash the app.
 */
function isPushConfigured(): Promise<boolean> {
  pushConfigured ??= phonePlugin('push')
    ? readPushConfig().catch(() => false)
    : Promise.resolve(false);
  return pushConfigured;
}

export async function sendToken(): Promise<void> {
  const id = VeskProfile.user()?.id;
  const key = `${token}|${id}`;
  if (!token || !id || VeskProfile.mode !== 'remote' || key === sent) return;
  try {
    await VeskProfile.pushSub({ kind: 'fcm', token });
    sent = key;
  } catch {
    // After an error, the next `profile` event tries again.
  }
}

/**
 * Opens the page of a game. If that is another page than the current one, the player first leaves
 * the table here.
 */
export function openGamePage(address: string): void {
  const go = () => location.assign(address);
  if (new URL(address, location.href).pathname === location.pathname) go();
  else void afterLeavingSeat(go);
}

/** Paths in push messages come from outside the app, so only pages of games are accepted. */
const GAME_PAGE = /^games\/[\w-]+\/index(\.html)?(\?[\w=&%.-]*)?$/;

function openFromPush(data: unknown): void {
  const { path, game, table } = record(data);
  const id = typeof game === 'string' ? game.replace(/[^\w-]/g, '') : '';
  if (typeof path === 'string' && GAME_PAGE.test(path)) openGamePage(rootHref(path));
  else if (id) openGamePage(gameHref(id, table ? String(table) : null));
  else if (scope.VESK_IN_APP) void afterLeavingSeat(goHome);
}

/**
 * Registers for push notifications. With `insist`, asks for permission even if the player has
 * denied it before.
 */
export async function startPush(insist: boolean): Promise<boolean> {
  const push = phonePlugin('push');
  if (!push || !(await isPushConfigured())) return false;
  if (!listening) {
    listening = true;
    push.on('token', event => {
      token = event.token;
      void sendToken();
    });
    push.on('tap', ({ data }) => openFromPush(data));
  }
  let allowed = await push.allowed();
  if (allowed !== 'granted' && (insist || allowed !== 'denied')) allowed = await push.ask();
  if (allowed !== 'granted') return false;
  await push.register();
  return true;
}

export async function enable(): Promise<boolean> {
  if (!(await isPushConfigured())) throw new Error(NOT_BUILT);
  if (!(await startPush(true))) throw new Error(NOT_ALLOWED);
  return true;
}

export async function active(): Promise<boolean> {
  try {
    return (
      (await isPushConfigured()) &&
      token !== '' &&
      (await phonePlugin('push')?.allowed()) === 'granted'
    );
  } catch {
    return false;
  }
}
