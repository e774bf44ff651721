import { type Listener, phonePlatform, phonePlugin } from '../../base/bridge.ts';
import { el } from '../../base/dom.ts';
import { VeskProfile } from '../../player/profile.ts';
import { CONFIG } from './config.ts';
import { fullScreen } from './parts.ts';

// Full-screen ads of the phone's ad network. If they fail, the game continues without them.

const TIMEOUT_MS = 45_000;

let started = false;

async function start(): Promise<void> {
  const ads = phonePlugin('ads');
  if (started || !ads) return;
  await ads.start({ test: CONFIG.testing });
  started = true;
}

/** Starts the ad network. Errors are ignored, because the first ad tries to start it again. */
export const init = (): Promise<void> => start().catch(() => {});

export async function phoneAd(done: () => void): Promise<void> {
  const ads = phonePlugin('ads');
  if (!ads) {
    if (VeskProfile.mode === 'local' && CONFIG.showPlaceholderInBrowser) placeholder(done);
    else done();
    return;
  }
  const listeners: Listener[] = [];
  let timer: ReturnType<typeof setTimeout> | undefined;
  let over = false;
  const finish = () => {
    if (over) return;
    over = true;
    clearTimeout(timer);
    for (const listener of listeners) listener.remove();
    done();
  };
  const restartTimeout = () => {
    clearTimeout(timer);
    if (!over) timer = setTimeout(finish, TIMEOUT_MS);
  };
  restartTimeout();
  try {
    await start();
    listeners.push(ads.on('closed', finish), ads.on('failed', finish));
    const ios = phonePlatform() === 'ios';
    const unit = ios ? CONFIG.iosInterstitialId : CONFIG.androidInterstitialId;
    await ads.prepare({ unit, test: CONFIG.testing });
    if (over) return;
    await ads.show();
    restartTimeout();
  } catch {
    finish();
  }
}

const placeholder = (done: () => void): void =>
  fullScreen(
    2,
    done,
    el(
      'div',
      { class: 'adTest' },
      el('b', {}, 'SPAȚIU RECLAMĂ (TEST)'),
      el('p', {}, 'Aici apare reclama AdMob în aplicația Android.'),
    ),
  );
