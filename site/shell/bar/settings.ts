import { byId, el, markup, need } from '../../base/dom.ts';
import { scope } from '../../base/scope.ts';
import { soundOn } from '../../base/sound.ts';
import { VeskProfile } from '../../player/profile.ts';
import { switchSound } from '../../player/sound-switch.ts';
import { type Shown, showWindow } from '../window.ts';

type Preference =
  'tableChat' | 'notifyFriends' | 'notifyInvites' | 'notifyMessages' | 'notifyBonus';

let open: Shown | undefined;

const row = (label: (Node | string)[], control: HTMLElement): HTMLElement =>
  el('div', { class: 'row' }, el('div', { class: 'text' }, ...label), control);

function switchRow(id: string, label: string, on: boolean, press: () => void): HTMLElement {
  const control = el(
    'button',
    {
      type: 'button',
      id,
      class: 'switch',
      role: 'switch',
      'aria-checked': String(on),
      'aria-label': label,
      onClick: () => {
        press();
        draw();
        byId(id)?.focus({ preventScroll: true });
      },
    },
    on ? 'PORNIT' : 'OPRIT',
  );
  return row([el('b', {}, label)], control);
}

function preference(id: string, label: string, name: Preference): HTMLElement {
  const player = VeskProfile.get();
  return switchRow(id, label, player[name] !== false, () => {
    player[name] = player[name] === false;
    VeskProfile.save();
    dispatchEvent(new Event('vq-prefs'));
  });
}

function flipSound(): void {
  // The button on the bar shows what is chosen here, too.
  const onBar = byId('btnSound') ?? byId('btnSoundH');
  if (onBar) onBar.click();
  else switchSound();
}

/** Closes the settings, then does what the button says. */
const leadingTo = (act: () => void) => () => {
  open?.close();
  act();
};

function language(): HTMLElement {
  const i18n = scope.VeskI18n;
  const current = i18n?.langs.find(each => each.id === i18n.lang());
  return row(
    [el('b', {}, 'Limba')],
    el(
      'button',
      {
        type: 'button',
        id: 'ssLang',
        class: 'button alt small',
        'data-noi18n': true,
        onClick: leadingTo(() => i18n?.picker()),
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
  const label: (Node | string)[] = [el('b', {}, 'Contul meu')];
  if (registered)
    label.push(el('small', { 'data-noi18n': true }, user.id ? `${name} · ID ${user.id}` : name));
  return row(
    label,
    el(
      'button',
      {
        type: 'button',
        id: 'ssAcc',
        class: 'button small',
        onClick: leadingTo(() => scope.VeskAccount?.open()),
      },
      registered ? 'DESCHIDE' : 'CREEAZĂ / INTRĂ',
    ),
  );
}

/** Draws the rows anew from the player's record, so that they always show what is stored. */
function draw(): void {
  open?.body.replaceChildren(
    switchRow('ssSound', 'Sunet', soundOn(), flipSound),
    language(),
    preference('ssChat', 'Chat la masă', 'tableChat'),
    account(),
    el('h3', { class: 'label' }, 'NOTIFICĂRI'),
    preference('ssFr', 'Prieten intrat online', 'notifyFriends'),
    preference('ssInv', 'Invitații la joc de la prieteni', 'notifyInvites'),
    preference('ssMsg', 'Mesaje de la prieteni', 'notifyMessages'),
    preference('ssBonus', 'Bonusul e gata (10:00–20:00)', 'notifyBonus'),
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
