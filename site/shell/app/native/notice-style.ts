import type { PhoneNotice } from '../../../base/bridge.ts';
import { translated } from '../../../base/text.ts';

/** Icon and colour of all the portal's phone notifications. */
export const LOOK = { icon: 'ic_stat_bonus', color: '#FFCC33' };

export const CHANNEL = { importance: 4, visibility: 1, vibration: true };

export const translatedNotice = (
  title: string,
  body: string,
): Pick<PhoneNotice, 'title' | 'body'> => ({
  title: translated(title),
  body: translated(body),
});
