import { byId, el, markup, need } from '../base/dom.ts';
import { scope } from '../base/scope.ts';
import { soundOn } from '../base/sound.ts';
import { VeskProfile } from '../player/profile.ts';
import { switchSound } from '../player/sound-switch.ts';
import { holdFocus } from '../shell/focus.ts';
import { accountDialog } from './account.ts';
import { ui } from './credit-and-level.ts';
import { nameDialog } from './profile.ts';
import { modal, tap } from './window.ts';

type Switch = 'tableChat' | 'notifyFriends' | 'notifyInvites' | 'notifyMessages' | 'notifyBonus';

const row = (label: string, control: HTMLElement, more?: HTMLElement): HTMLElement =>
  el('div', { class: 'row' }, el('div', { class: 'text' }, el('b', {}, label), more), control);

const button = (label: string, press: () => void, style = 'alt'): HTMLElement =>
  el('button', { type: 'button', class: `button small ${style}`, onClick: press }, label);

const switches = (): HTMLElement[] => [...need('mBody').querySelectorAll<HTMLElement>('.switch')];

/** `flip` draws the window anew; the keyboard stays on the switch. */
function toggle(label: string, on: boolean, flip: () => void): HTMLElement {
  const control = el(
    'button',
    {
      type: 'button',
      class: 'switch',
      role: 'switch',
      'aria-checked': String(on),
      'aria-label': label,
      onClick() {
        const place = switches().indexOf(control);
        flip();
        switches()[place]?.focus({ preventScroll: true });
      },
    },
    on ? 'PORNIT' : 'OPRIT',
  );
  return row(label, control);
}

function preference(label: string, key: Switch): HTMLElement {
  const prof = VeskProfile.get();
  return toggle(label, prof[key] !== false, () => {
    tap();
    prof[key] = prof[key] === false;
    VeskProfile.save();
    dispatchEvent(new Event('vq-prefs'));
    settings();
  });
}

function sound(): HTMLElement {
  return toggle('Sunet', soundOn(), () => {
    switchSound();
    ui();
    settings();
  });
}

function language(): HTMLElement {
  const i18n = scope.VeskI18n;
  const id = i18n?.lang() ?? 'ro';
  const control = button(i18n?.langs.find(each => each.id === id)?.name ?? 'Română', () => {
    tap();
    i18n?.picker();
    // It stands above this window and takes the keyboard over.
    const picker = byId('langPick');
    if (picker) holdFocus(picker, () => picker.remove());
  });
  control.setAttribute('data-noi18n', '');
  if (i18n) control.prepend(markup(i18n.flag(id)));
  return row('Limba', control);
}

function name(): HTMLElement {
  const id = VeskProfile.user()?.id;
  const shown = `${VeskProfile.get().name || 'Jucător'}${id ? ` · ID ${id}` : ''}`;
  const change = button('SCHIMBĂ', () => {
    tap();
    nameDialog();
  });
  return row('Numele afișat', change, el('small', { 'data-noi18n': true }, shown));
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
    return row(
      'Contul tău',
      button(
        'DESCHIDE',
        open(() => accountDialog()),
      ),
    );
  return row('Începe de la zero (credit, nivel)', button('RESETEAZĂ', open(askReset), 'danger'));
}

export function settings(): void {
  modal(
    'SETĂRI',
    [
      sound(),
      language(),
      name(),
      preference('Chat la masă', 'tableChat'),
      el('h3', { class: 'label' }, 'NOTIFICĂRI'),
      preference('Prieten intrat online', 'notifyFriends'),
      preference('Invitații la joc de la prieteni', 'notifyInvites'),
      preference('Mesaje de la prieteni', 'notifyMessages'),
      preference('Bonusul e gata (10:00–20:00)', 'notifyBonus'),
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
