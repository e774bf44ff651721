import type { Announcement } from '../../logic/portal/account.ts';
import { el } from '../base/dom.ts';
import { VeskProfile } from '../player/profile.ts';
import { offerBonus } from './bonus.ts';
import { modal } from './window.ts';

/** Returns the text as a paragraph with line breaks. */
const paragraph = (text: string): HTMLElement =>
  el('p', {}, ...text.split('\n').flatMap((line, i) => (i ? [el('br'), line] : [line])));

export function showAnnouncement({ id, title, body }: Announcement, next?: () => void): void {
  VeskProfile.markSeen(id);
  modal(title, [paragraph(body)], [['OK', '', next]], { close: next ?? true });
}

/** Shows the unread announcements one after the other, then offers the bonus. */
export function showAnnouncements(): void {
  const [first] = VeskProfile.announcements();
  if (first) showAnnouncement(first, showAnnouncements);
  else offerBonus();
}
