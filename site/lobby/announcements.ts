import { el } from '../base/dom.ts';
import { VeskProfile } from '../player/profile.ts';
import { offerBonus } from './bonus.ts';
import { modal } from './window.ts';

/** Returns the text as a paragraph with line breaks. */
const paragraph = (text: string): HTMLElement =>
  el('p', {}, ...text.split('\n').flatMap((line, i) => (i ? [el('br'), line] : [line])));

/** Shows the unread announcements one after the other, then calls `after`. */
export function showAnnouncements(after: () => void = offerBonus): void {
  const [first] = VeskProfile.announcements();
  if (!first) {
    after();
    return;
  }
  const next = () => showAnnouncements(after);
  VeskProfile.markSeen(first.id);
  modal(first.title, [paragraph(first.body)], [['OK', '', next]], { close: next });
}
