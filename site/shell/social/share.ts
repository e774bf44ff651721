import { gameId } from '../../base/addresses.ts';
import { el } from '../../base/dom.ts';
import { type IconName, icon } from '../../base/icons.ts';
import { fmt, translated } from '../../base/text.ts';
import { VeskProfile } from '../../player/profile.ts';
import { openOutside, whatsApp } from '../open-outside.ts';

/** Returns the texts of an invitation and its link, which contains the inviter's id. */
export function invitation() {
  const link = VeskProfile.inviteLink();
  const id = gameId();
  const game = id ? VeskProfile.games().find(each => each.id === id)?.name : undefined;
  const greeting = game ? `Hai să jucăm ${game} pe Veskora!` : 'Hai să jucăm pe Veskora!';
  return {
    link,
    game,
    message: `${translated(greeting)} ${translated('E gratis, cu credite virtuale. Intră aici:')} ${link}`,
    subject: translated(game ? `Hai la ${game} pe Veskora` : 'Hai la un joc pe Veskora'),
  };
}

type Invitation = ReturnType<typeof invitation>;

/**
 * Returns the usual bonus for an invited player, shown until the game server has sent the exact
 * amount.
 */
export const expectedBonus = (): number => Number(VeskProfile.settings().promo?.refBonus) || 7777;

const joinedText = (joined: number, paid: number, earned: number): string =>
  `Prin linkul tău au venit ${joined} ${joined === 1 ? 'prieten' : 'prieteni'}, ${paid} și-au făcut cont. Ai primit ${fmt(earned)} puncte.`;

/** Shows how many people have registered through the player's link, and the bonus for them. */
export async function showReferrals(
  line: HTMLElement,
  nobody: string,
  onBonus: (bonus: number) => void,
): Promise<void> {
  try {
    const { bonus, joined, paid, earned } = await VeskProfile.referrals();
    if (bonus) onBonus(bonus);
    line.textContent = joined ? joinedText(joined, paid, earned) : nobody;
  } catch {
    // If these numbers can't be loaded, the line stays empty. The invitation link works anyway.
  }
}

const shareButton = (id: string, text: string, sign: IconName, press: () => void): HTMLElement =>
  el(
    'button',
    { type: 'button', class: `button small alt soc-${id}`, onClick: press },
    icon(sign),
    text,
  );

const part = encodeURIComponent;

/**
 * Returns a button for each way to share the invitation. `extra` is placed after the SMS button.
 */
export function shareButtons(
  { message, link, subject }: Invitation,
  extra: HTMLElement,
): HTMLElement {
  const open = (address: string) => () => openOutside(address);
  const more = () => {
    navigator.share({ title: subject, text: message, url: link }).catch(() => {}); // cancelled
  };
  return el(
    'div',
    { class: 'choices soc-share' },
    shareButton('wa', 'WhatsApp', 'whatsapp-logo', open(whatsApp(message))),
    shareButton(
      'fb',
      'Facebook',
      'facebook-logo',
      open(`https://www.facebook.com/sharer/sharer.php?u=${part(link)}`),
    ),
    shareButton('sms', 'SMS', 'smartphone', open(`sms:?&body=${part(message)}`)),
    extra,
    'share' in navigator && shareButton('more', 'Alte aplicații', 'plus', more),
  );
}

export const copyButton = (press: () => void): HTMLElement =>
  shareButton('copy', 'Copiază linkul', 'link', press);

export const mailButton = ({ subject, message }: Invitation): HTMLElement =>
  shareButton('mail', 'Email', 'mail', () =>
    openOutside(`mailto:?subject=${part(subject)}&body=${part(message)}`),
  );

/** Copies a text to the clipboard. Returns false if the browser doesn't allow it. */
export async function copyText(text: string): Promise<boolean> {
  try {
    await navigator.clipboard.writeText(text);
    return true;
  } catch {
    return false;
  }
}
