import { VeskProfile } from './profile.ts';

type Choice = [label: string, style: '' | 'alt', act: () => void];

/** Opens a window with a title, text and buttons. */
type Show = (title: string, body: string[], choices: Choice[]) => void;

/** Continues only after the player has confirmed to be 18 or older. Each device asks once. */
export function askAge(show: Show, then: () => void): void {
  const prof = VeskProfile.get();
  if (prof.ageOk) return then();
  const refuse = () =>
    show(
      'NE PARE RĂU',
      ['Jocul e disponibil doar pentru persoane de peste 18 ani.'],
      [['ÎNAPOI', '', () => askAge(show, then)]],
    );
  const accept = () => {
    prof.ageOk = true;
    VeskProfile.save();
    then();
  };
  show(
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
