import { VeskProfile } from '../player/profile.ts';
import { bigSum } from './bonus.ts';
import { ui } from './credit-and-level.ts';
import { news } from './news.ts';
import { payIn } from './pay-in.ts';
import { modal } from './window.ts';

/** Asks until the player says to be an adult; the lobby stays behind the window. */
export function askAge(then: () => void): void {
  const prof = VeskProfile.get();
  if (prof.ageOk) {
    then();
    return;
  }
  const refuse = () =>
    modal(
      'NE PARE RĂU',
      ['Jocul e disponibil doar pentru persoane de peste 18 ani.'],
      [['ÎNAPOI', '', () => askAge(then)]],
    );
  const accept = () => {
    prof.ageOk = true;
    VeskProfile.save();
    then();
  };
  modal(
    'AI PESTE 18 ANI?',
    [
      'Veskora e un joc de tip păcănele cu credite virtuale, fără bani reali și fără premii.',
      'E destinat doar persoanelor de peste 18 ani.',
    ],
    [
      ['NU', 'alt', refuse],
      ['DA, AM PESTE 18 ANI', '', accept],
    ],
  );
}

async function takeWelcome(): Promise<void> {
  const prof = VeskProfile.get();
  const before = prof.credit;
  try {
    await VeskProfile.claimWelcome();
  } catch {
    // It is offered again at the next visit.
    news();
    return;
  }
  const paid = prof.credit - before;
  if (paid > 0) {
    payIn(paid, null, before);
    setTimeout(news, 2600);
  } else {
    ui();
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

export const firstRun = (): void => askAge(welcome);
