import { byId, el, markup } from '../base/dom.ts';
import { scope } from '../base/scope.ts';
import { soundOn } from '../base/sound.ts';
import { VeskProfile } from '../player/profile.ts';
import { switchSound } from '../player/sound-switch.ts';
import { trapFocus } from '../shell/focus.ts';
import { chatRow, noticeRows, settingRow, switchRow } from '../shell/setting-rows.ts';
import { accountDialog } from './account-dialogs.ts';
import { showPlayer } from './credit-and-level.ts';
import { nameDialog } from './profile.ts';
import { modal, tap } from './window.ts';

const button = (label: string, press: () => void, style = 'alt'): HTMLElement =>
  el('button', { type: 'button', class: `button small ${style}`, onClick: press }, label);

function sound(): HTMLElement {
  return switchRow('ssSound', 'Sunet', soundOn(), () => {
    switchSound();
    showPlayer();
    settings();
  });
}

function language(): HTMLElement {
  const i18n = scope.VeskI18n;
  const id = i18n?.lang() ?? 'ro';
  const control = button(i18n?.langs.find(each => each.id === id)?.name ?? 'Română', () => {
    tap();
    i18n?.picker();
    // The language picker opens over this window, so it takes over the keyboard focus.
    const picker = byId('langPick');
    if (picker) trapFocus(picker, () => picker.remove());
  });
  control.setAttribute('data-noi18n', '');
  if (i18n) control.prepend(markup(i18n.flag(id)));
  return settingRow('Limba', control);
}

function name(): HTMLElement {
  const id = VeskProfile.user()?.id;
  const shown = `${VeskProfile.get().name || 'Jucător'}${id ? ` · ID ${id}` : ''}`;
  const change = button('SCHIMBĂ', () => {
    tap();
    nameDialog();
  });
  return settingRow('Numele afișat', change, el('small', { 'data-noi18n': true }, shown));
}

function askReset(): void {
  const reset = () => {
    VeskProfile.reset();
    location.reload();
  };
  modal(
    'SIGUR?',
    ['Pierzi creditul, nivelul și jocurile deblocate.'],
    [
      ['NU', 'alt', settings],
      ['DA, RESETEAZĂ', 'danger', reset],
    ],
  );
}

function account(): HTMLElement {
  const open = (next: () => void) => () => {
    tap();
    next();
  };
  if (VeskProfile.mode === 'remote')
    return settingRow(
      'Contul tău',
      button(
        'DESCHIDE',
        open(() => accountDialog()),
      ),
    );
  return settingRow(
    'Începe de la zero (credit, nivel)',
    button('RESETEAZĂ', open(askReset), 'danger'),
  );
}

function redraw(): void {
  tap();
  settings();
}

export function settings(): void {
  modal(
    'SETĂRI',
    [
      sound(),
      language(),
      name(),
      chatRow(redraw),
      ...noticeRows(redraw),
      account(),
      el(
        'p',
        { class: 'fine' },
        'Veskora folosește doar credite virtuale. Nu se câștigă bani sau premii reale. Doar pentru persoane de peste 18 ani.',
      ),
    ],
    [['ÎNCHIDE']],
    { kind: 'wide settings' },
  );
}
