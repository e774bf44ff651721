import { inPhoneApp } from '../../base/bridge.ts';
import { device } from '../../base/storage.ts';

export type Mode = 'own_first' | 'admob_only' | 'own_only';

export const CONFIG = {
  // The ad network's public units for tests.
  androidInterstitialId: 'ca-app-pub-3940256099942544/1033173712',
  iosInterstitialId: 'ca-app-pub-3940256099942544/4411468910',
  testing: true,
  showPlaceholderInBrowser: true,
  minGapMs: 60_000,
  enabled: true,
  mode: 'own_first' as Mode,
};

/** Whether the page runs in the Windows program, which shows the portal in a window of its own. */
export const isPC = (): boolean => !inPhoneApp() && device.read('vq_pc') === '1';
