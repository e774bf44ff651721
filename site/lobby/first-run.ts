import { askAge } from '../player/age.ts';
import { VeskProfile } from '../player/profile.ts';
import { showAnnouncements } from './announcements.ts';
import { bonusAmount } from './bonus.ts';
import { showPlayer } from './credit-and-level.ts';
import { animatePayment } from './payment-animation.ts';
import { modal } from './window.ts';

async function takeWelcome(): Promise<void> {
  const prof = VeskProfile.get();
  const before = prof.credit;
  try {
    await VeskProfile.claimWelcome();
  } catch {
    // If the bonus can't be paid, the player continues without it. It will be offered again at the
    // next visit.
    showAnnouncements();
    return;
  }
  const paid = prof.credit - before;
  if (paid > 0) {
    animatePayment(paid, null, before);
    setTimeout(showAnnouncements, 2600);
  } else {
    showPlayer();
    showAnnouncements();
  }
}

function welcome(): void {
  const amount = VeskProfile.welcomeBonus();
  if (!(amount > 0)) {
    showAnnouncements();
    return;
  }
  const first = !VeskProfile.get().loginClaimed;
  modal(
    'BONUS DE BUN VENIT',
    [first ? 'Bine ai venit în Veskora!' : 'Bine ai revenit!', bonusAmount(amount)],
    [['COLECTEAZĂ', '', () => void takeWelcome()]],
  );
}

export const firstRun = (): void => askAge(modal, welcome);
