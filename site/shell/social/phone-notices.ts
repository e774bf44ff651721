/*
 * Builds the row where the player turns on notifications for the current device. The phone app
 * uses its native bridge, and a page of the game server's own origin uses web push directly. A
 * page in a frame or on another origin opens a separate window instead and waits for its message.
 * The button stays hidden until the row knows whether this device already receives notifications
 * and how many devices the account has.
 */
import { inPhoneApp } from '../../base/bridge.ts';
import { el } from '../../base/dom.ts';
import { icon } from '../../base/icons.ts';
import { scope } from '../../base/scope.ts';
import { VeskProfile } from '../../player/profile.ts';
import { followAccount, noteSent } from '../app/push-account.ts';

// Notifications that reach players while they aren't in the game. Each device has its own setting.

const WAIT_MS = 180_000;

const inFrame = (): boolean => window.top !== window.self;

/**
 * The module is loaded only when it's needed. A loading error is replaced by a text for the
 * player, because the click handler shows the error's message in the row.
 */
async function webPush() {
  try {
    return (await import('../app/web-push.ts')).VeskPushWeb;
  } catch {
    throw new Error('Nu am putut încărca notificările.');
  }
}

/**
 * Every failure counts as "not here", so the row then offers the button. `followAccount` is called
 * only once web push is known to be active.
 */
async function receivesHere(): Promise<boolean> {
  try {
    if (inPhoneApp()) return (await scope.VeskPushNative?.active()) === true;
    return !inFrame() && (await (await webPush()).active()) && (await followAccount());
  } catch {
    return false;
  }
}

async function switchOn(): Promise<boolean> {
  if (inPhoneApp()) {
    if (!scope.VeskPushNative)
      throw new Error('Actualizează aplicația Veskora ca să primești notificări.');
    // Only an explicit false means refusal; a bridge that returns nothing counts as switched on.
    return (await scope.VeskPushNative.enable()) !== false;
  }
  const { base, token } = VeskProfile.connection();
  const server = (base || location.origin).replace(/\/$/, '');
  if (!inFrame() && new URL(server).origin === location.origin)
    return (await webPush()).enable(server, token ?? '');
  const agreed = await askInWindow(server, token ?? '');
  if (agreed) noteSent();
  return agreed;
}

/**
 * Pages in a frame of another site can't ask for notification permission, so this opens a window of
 * the game server for it. Resolves to true if the player agreed.
 */
function askInWindow(server: string, token: string): Promise<boolean> {
  const page = `${server}/notificari#t=${encodeURIComponent(token)}`;
  // No `await` comes between the click and this call, because browsers tie pop-ups to a user's
  // action.
  const asked = window.open(page, '_blank', 'width=460,height=640');
  if (!asked)
    throw new Error(
      'Browserul a blocat fereastra. Permite ferestrele pop-up pentru acest site și apasă din nou.',
    );
  return new Promise(done => {
    // Ends the wait for both outcomes and removes the timer and the listener, so neither outlives
    // the promise.
    const end = (on: boolean) => {
      clearTimeout(timer);
      removeEventListener('message', hear);
      done(on);
    };
    const hear = ({ origin, source, data }: MessageEvent) => {
      // The page can receive messages from other windows too, so origin, sender and marker must
      // all match; anything else is ignored and the wait goes on.
      if (origin === new URL(server).origin && source === asked && data?.vq === 'push')
        end(Boolean(data.ok));
    };
    // Without this limit, a window that never answers would leave the button disabled for good.
    // After 180 seconds the result is false.
    const timer = setTimeout(() => end(false), WAIT_MS);
    addEventListener('message', hear);
  });
}

export function noticeRow(): HTMLElement {
  const text = el('p', {}, 'Când te cheamă un prieten și nu ești în joc.');
  const button = el('button', { type: 'button', class: 'button small', hidden: true }, 'PORNEȘTE');

  const isOn = () => {
    text.textContent =
      '✔ Pornite pe acest dispozitiv. Când te cheamă un prieten și nu ești în joc, primești notificare.';
    button.hidden = true;
  };
  // With 1 the text says "un dispozitiv", with 3 "3 dispozitive"; 0 gives the general invitation
  // and also stands for a count that couldn't be loaded.
  const offer = (devices: number) => {
    const where = devices === 1 ? 'un dispozitiv' : `${devices} dispozitive`;
    text.textContent = devices
      ? `✔ Pornite pe ${where}. Le poți porni și aici.`
      : 'Pornește-le ca să afli când te cheamă un prieten, chiar dacă nu ești în joc.';
    button.textContent = devices ? 'ȘI AICI' : 'PORNEȘTE';
    button.hidden = false;
  };

  button.addEventListener('click', async () => {
    const label = button.textContent;
    button.disabled = true;
    button.textContent = '…';
    try {
      if (await switchOn()) isOn();
    } catch (error) {
      text.textContent = (error as Error).message || 'Nu a mers.';
    }
    // Also runs after a refusal or an error, so the player can try again. After a success the
    // button is hidden, so the old label isn't seen.
    button.textContent = label;
    button.disabled = false;
  });

  const devices = VeskProfile.pushMe().then(
    reply => Number(reply.devices) || 0,
    () => 0,
  );
  // Both promises turn their errors into values, so this can't reject and the row always leaves
  // its initial state once they settle.
  void Promise.all([receivesHere(), devices]).then(([here, others]) =>
    here ? isOn() : offer(others),
  );

  return el(
    'div',
    { class: 'row soc-push' },
    el('span', { class: 'soc-sign' }, icon('bell')),
    el('div', { class: 'text' }, el('b', {}, 'Notificări pe telefon'), text),
    button,
  );
}
