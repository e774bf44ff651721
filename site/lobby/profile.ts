import { el } from '../base/dom.ts';
import { fmt } from '../base/text.ts';
import { VeskProfile } from '../player/profile.ts';
import { accountLinks } from '../shell/account/account-links.ts';
import { accountDialog } from './account-dialogs.ts';
import { showPlayer } from './credit-and-level.ts';
import { allGames, isUnlocked } from './state.ts';
import { type Choice, modal } from './window.ts';

const bold = (text: string | number): HTMLElement => el('b', {}, text);
const named = (text: string): HTMLElement => el('b', { 'data-noi18n': true }, text);

const playerName = (): string => VeskProfile.get().name || 'Jucător';

function accountLine(): HTMLElement {
  const line = (...parts: (Node | string)[]) => el('p', { class: 'acc' }, ...parts);
  const user = VeskProfile.user();
  if (VeskProfile.mode !== 'remote')
    return line('Mod demo (fără server): creditele sunt doar pe acest dispozitiv.');
  if (user?.guest !== false)
    return line(
      'Cont de invitat. Creează un cont ca să-ți păstrezi creditele pe orice telefon sau calculator.',
    );
  const site = user.google ? 'Google' : user.facebook ? 'Facebook' : 'Apple';
  return line('Cont: ', named(user.email || site));
}

export function profileDialog(): void {
  const { level, bestWin } = VeskProfile.get();
  const user = VeskProfile.user();
  const games = allGames();
  const toAccount: Choice = [
    user?.guest === false ? 'CONT' : 'SALVEAZĂ PROGRESUL',
    '',
    () => accountDialog(),
  ];
  modal(
    'PROFIL',
    [
      el('p', {}, 'Nume: ', named(playerName()), user?.id ? ` · ID ${user.id}` : ''),
      el(
        'p',
        {},
        'Nivel: ',
        bold(level),
        ` · Jocuri deblocate: ${games.filter(isUnlocked).length}/${games.length}`,
      ),
      el('p', {}, 'Cel mai mare câștig: ', bold(fmt(bestWin))),
      accountLine(),
      accountLinks(),
    ],
    [['SCHIMBĂ NUMELE', 'alt', nameDialog], VeskProfile.mode === 'remote' ? toAccount : ['OK']],
  );
}

export function nameDialog(): void {
  const input = el('input', {
    class: 'input',
    type: 'text',
    maxlength: 16,
    'aria-label': 'Nume',
    autocomplete: 'nickname',
    value: VeskProfile.get().name,
  });
  const save = async () => {
    try {
      await VeskProfile.setName(input.value.trim());
      showPlayer();
    } catch (error) {
      modal('EROARE', [(error as Error).message]);
    }
  };
  // The ✕ lets players close the window without saving.
  modal('NUMELE TĂU', [input], [['SALVEAZĂ', '', () => void save(), true]], { close: true });
  setTimeout(() => input.focus(), 50);
}
