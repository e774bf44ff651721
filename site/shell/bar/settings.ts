import { byId, el, markup, need } from '../../base/dom.ts';
import { scope } from '../../base/scope.ts';
import { soundOn } from '../../base/sound.ts';
import { VeskProfile } from '../../player/profile.ts';
import { switchSound } from '../../player/sound-switch.ts';
import { chatRow, noticeRows, settingRow, switchRow } from '../setting-rows.ts';
import { type Shown, showWindow } from '../window.ts';

let open: Shown | undefined;

function toggleSound(): void {
  // Clicks the bar's sound button if there is one, so that it shows the new setting too.
  const onBar = byId('btnSound') ?? byId('btnSoundH');
  if (onBar) onBar.click();
  else switchSound();
  draw();
}

/** Returns a click handler that closes the settings and then calls `act`. */
const closeThen = (act: () => void) => () => {
  open?.close();
  act();
};

function language(): HTMLElement {
  const i18n = scope.VeskI18n;
  const current = i18n?.langs.find(each => each.id === i18n.lang());
  return settingRow(
    'Limba',
    el(
      'button',
      {
        type: 'button',
        id: 'ssLang',
        class: 'button alt small',
        'data-noi18n': true,
        onClick: closeThen(() => i18n?.picker()),
      },
      i18n && current && markup(i18n.flag(current.id)),
      current?.name ?? 'Română',
    ),
  );
}

function account(): HTMLElement {
  const user = VeskProfile.user();
  const registered = user?.guest === false;
  const name = VeskProfile.get().name || user?.name || '';
  return settingRow(
    'Contul meu',
    el(
      'button',
      {
        type: 'button',
        id: 'ssAcc',
        class: 'button small',
        onClick: closeThen(() => scope.VeskAccount?.open()),
      },
      registered ? 'DESCHIDE' : 'CREEAZĂ / INTRĂ',
    ),
    registered && el('small', { 'data-noi18n': true }, user.id ? `${name} · ID ${user.id}` : name),
  );
}

/** Redraws all rows from the stored settings. */
function draw(): void {
  open?.body.replaceChildren(
    switchRow('ssSound', 'Sunet', soundOn(), toggleSound),
    language(),
    chatRow(draw),
    account(),
    ...noticeRows(draw),
    el(
      'p',
      { class: 'vqNote' },
      'Credite virtuale, fără bani reali. Doar pentru persoane de peste 18 ani.',
    ),
  );
}

export function openSettings(): void {
  open?.close();
  open = showWindow(need('stage'), {
    name: 'vqSet',
    title: 'SETĂRI',
    label: 'Setări',
    content: [],
  });
  draw();
}
