import { askAge } from '../player/age.ts';
import { VeskProfile } from '../player/profile.ts';
import { bigSum } from './bonus.ts';
import { showPlayer } from './credit-and-level.ts';
import { news } from './news.ts';
import { payIn } from './pay-in.ts';
import { modal } from './window.ts';

async function takeWelcome(): Promise<void> {
  const prof = VeskProfile.get();
  const before = prof.credit;
  try {
    await VeskProfile.claimWelcome();
  } catch {
    // The player continues without the bonus, which will be offered again at the next visit.
    news();
    return;
  }
  const paid = prof.credit - before;
  if (paid > 0) {
    payIn(paid, null, before);
    setTimeout(news, 2600);
  } else {
    showPlayer();
    news();
  }
}

function welcome(): void {
  const amount = VeskProfile.welcomeBonus();
  if (!(amount > 0)) {
    news();
    return;
  }
  const first = !VeskProfile.get().loginClaimed;
  modal(
    'BONUS DE BUN VENIT',
    [first ? 'Bine ai venit în Veskora!' : 'Bine ai revenit!', bigSum(amount)],
    [['COLECTEAZĂ', '', () => void takeWelcome()]],
  );
}

export const firstRun = (): void => askAge(modal, welcome);
