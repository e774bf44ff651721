import { LANGS } from '../../logic/base/languages.ts';
import { byId, el, markup } from '../base/dom.ts';
import { icon } from '../base/icons.ts';
import { device } from '../base/storage.ts';
import { VeskProfile } from '../player/profile.ts';
import { VeskPushWeb } from '../shell/app/web-push.ts';
import { switchButton } from '../shell/setting-rows.ts';
import { showError } from '../shell/window.ts';
import { flag } from '../texts/languages.ts';
import { callServer } from './api.ts';
import { inFrame } from './leave.ts';
import { card } from './parts.ts';
import {
  account,
  choose,
  isChanged,
  redraw,
  runWithButton,
  settings,
  showToast,
  state,
} from './state.ts';

const line = (label: string, ...content: (Node | string)[]): HTMLElement =>
  el('div', { class: 'line' }, el('span', { class: 'what' }, label), ...content);

export function settingsCard(): HTMLElement {
  const { lang, notify, hideProfile } = settings();
  const current = LANGS.find(each => each.id === lang) ?? LANGS[0];
  const select = el(
    'select',
    { id: 'langSel', class: 'input', 'aria-label': 'Limba', 'data-noi18n': true },
    ...LANGS.map(({ id, name }) => el('option', { value: id, selected: id === current.id }, name)),
  );
  select.addEventListener('change', () => choose({ lang: select.value }));
  return card(
    'Setări cont',
    '',
    line('Limbă:', el('span', { class: 'flag' }, markup(flag(current.id))), select),
    line(
      'Notificări:',
      switchButton('swNotify', 'Primește notificări', notify, () => choose({ notify: !notify })),
      el('span', {}, 'Primește notificări'),
    ),
    line(
      'Confidențialitate:',
      switchButton('swHide', 'Ascunde profilul', hideProfile, () =>
        choose({ hideProfile: !hideProfile }),
      ),
      el(
        'span',
        {},
        'Ascunde profilul ',
        el('small', {}, '(nu apari la căutare și nici cu numele în clasament)'),
      ),
    ),
    el('p', { id: 'setNote', class: 'error-text', role: 'alert' }),
  );
}

export function saveBar(): HTMLElement {
  const button = el(
    'button',
    { type: 'button', id: 'btnSave', class: 'button', disabled: !isChanged() },
    icon('check'),
    'Salvează modificările',
  );
  button.addEventListener('click', () => void runWithButton(button, save));
  return el('div', { class: 'save' }, button);
}

/**
 * Message for a page in a frame, where browsers don't ask for notification permission. It tells the
 * player to switch on notifications in a game, which opens a separate window for that.
 */
const FRAMED =
  'Pornește notificările pe acest dispozitiv dintr-un joc: SOCIAL → ADAUGĂ → Notificări pe telefon.';

/**
 * Subscribes this browser to notifications and returns an error message, or "". Must run before any
 * other request, because browsers ask for permission only right after a click.
 */
async function subscribe(): Promise<string> {
  if (inFrame()) return FRAMED;
  const { base, token } = VeskProfile.connection();
  try {
    await VeskPushWeb.enable(base, token ?? '');
    return '';
  } catch (error) {
    return (error as Error).message;
  }
}

async function save(): Promise<void> {
  if (!isChanged()) return;
  const { lang, notify, hideProfile } = settings();
  const isNew = notify && (!account().settings.notify || account().push.devices === 0);
  const trouble = isNew ? await subscribe() : '';
  const reply = await callServer('POST /api/account/settings', {
    lang,
    notify,
    hideProfile,
  });
  device.write('veskora_lang', lang);
  Object.assign(account().settings, reply.settings);
  state.unsaved = undefined;
  showToast('Modificările au fost salvate ✓');
  redraw();
  const note = byId('setNote');
  if (note && trouble) showError(note, trouble);
}
