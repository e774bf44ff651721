import type { PhoneNotice } from '../../../base/bridge.ts';
import { scope } from '../../../base/scope.ts';

/** How every notice of the portal looks on the phone. */
export const LOOK = { icon: 'ic_stat_bonus', color: '#FFCC33' };

export const CHANNEL = { importance: 4, visibility: 1, vibration: true };

export const translated = (text: string): string => scope.VeskI18n?.t(text) ?? text;

export const worded = (title: string, body: string): Pick<PhoneNotice, 'title' | 'body'> => ({
  title: translated(title),
  body: translated(body),
});
