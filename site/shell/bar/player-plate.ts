import { byId, el } from '../../base/dom.ts';
import { fitLine } from '../../base/fit.ts';
import { icon } from '../../base/icons.ts';
import { scope } from '../../base/scope.ts';
import { initial, setText } from '../../base/text.ts';
import { VeskProfile } from '../../player/profile.ts';
import { findTopbar, levelPlate } from './placing.ts';

// Shows guests the account button. Registered players see their name and level in its place.

const isGuest = (): boolean =>
  !(VeskProfile.mode === 'remote' && VeskProfile.user()?.guest === false);

const openAccount = (): void => scope.VeskAccount?.open();

const upper = (name: string): string => name.toLocaleUpperCase('ro');

const avatar = (): HTMLElement => el('span', { class: 'avatar vqAv', 'data-noi18n': true });

const nameTag = (): HTMLElement => fitLine(el('b', { class: 'vqNm', 'data-noi18n': true }));

function writeName(plate: HTMLElement, name: string): void {
  setText(plate.querySelector('.vqAv'), initial(name));
  const tag = plate.querySelector<HTMLElement>('.vqNm');
  setText(tag, upper(name));
  if (tag) tag.title = name;
}

// ---------- Slot machines: the level plate also shows the player ----------

const prepared = new WeakSet<HTMLElement>();

function makeButton(plate: HTMLElement): void {
  if (prepared.has(plate)) return;
  prepared.add(plate);
  const press = (event: Event) => {
    if (!plate.classList.contains('vqProf')) return;
    event.preventDefault();
    event.stopPropagation();
    openAccount();
  };
  plate.addEventListener('click', press);
  plate.addEventListener('keydown', event => {
    if (event.key === 'Enter' || event.key === ' ') press(event);
  });
}

function showOnLevelPlate(name: string): void {
  const plate = levelPlate();
  const main = plate?.querySelector<HTMLElement>('.lvlMain');
  const title = main?.querySelector<HTMLElement>('.lvlTitle');
  if (!plate || !main || !title) return;
  const row = main.querySelector<HTMLElement>(':scope > .vqRow');
  if (name && !row) {
    makeButton(plate);
    plate.prepend(avatar());
    const names = el('div', { class: 'vqRow' }, nameTag());
    title.before(names);
    names.append(fitLine(title));
  } else if (!name && row) {
    plate.querySelector(':scope > .vqAv')?.remove();
    row.before(title);
    row.remove();
  }
  for (const look of ['vqProf', 'finger']) plate.classList.toggle(look, name !== '');
  if (name) {
    for (const [key, value] of [
      ['role', 'button'],
      ['tabindex', '0'],
      ['aria-label', 'Profilul tău'],
    ])
      plate.setAttribute(key, value);
    writeName(plate, name);
  } else for (const key of ['role', 'tabindex', 'aria-label']) plate.removeAttribute(key);
}

// ---------- Pages with a top bar: a separate plate for the player ----------

function newPlate(topbar: HTMLElement): HTMLElement {
  const plate = el(
    'button',
    { type: 'button', id: 'vqTopProf', class: 'plate vqTopProf', onClick: openAccount },
    avatar(),
    el(
      'span',
      { class: 'vqMain' },
      el(
        'span',
        { class: 'vqRow' },
        nameTag(),
        el('span', { class: 'vqLv' }, icon('star-fill'), el('b')),
      ),
      el('span', { class: 'progress' }),
    ),
  );
  const inBar = (id: string) => {
    const each = byId(id);
    return each?.parentElement === topbar ? each : null;
  };
  const before =
    inBar('btnInfo') ??
    inBar('btnRules') ??
    inBar('btnHome') ??
    topbar.querySelector(':scope > .homePlace');
  if (before) before.after(plate);
  else topbar.prepend(plate);
  return plate;
}

function showInTopbar(name: string): void {
  const topbar = findTopbar();
  if (!topbar) return;
  if (!name) {
    byId('vqTopProf')?.remove();
    return;
  }
  const plate = byId('vqTopProf') ?? newPlate(topbar);
  const level = VeskProfile.get().level || 1;
  const ratio = Math.min(1, VeskProfile.progress()?.ratio || 0);
  writeName(plate, name);
  setText(plate.querySelector('.vqLv > b'), level);
  plate.style.setProperty('--at', `${Math.round(ratio * 100)}%`);
  plate.setAttribute('aria-label', `${name}, nivelul ${level}`);
}

/** Shows guests the account button, and registered players a plate with their name and level. */
export function showPlayer(): void {
  const guest = isGuest();
  for (const entry of document.querySelectorAll<HTMLElement>(
    '#btnAccount, #btnHome.vq-account-entry',
  ))
    entry.classList.toggle('vqGone', !guest);
  document.body.classList.toggle('vq-logged', !guest);
  const name = guest ? '' : (VeskProfile.get().name || VeskProfile.user()?.name || '').trim();
  showOnLevelPlate(name);
  showInTopbar(name);
  const info = byId('btnInfo');
  if (!findTopbar() && byId('btnAccount')?.style.left && info)
    info.style.left = guest ? '206px' : '116px';
}

/**
 * Sorts the left side of the top bar the same way on all pages: Home, account, info or rules,
 * player.
 */
export function orderTopbar(): void {
  const topbar = findTopbar();
  let last = topbar?.querySelector(':scope > #btnHome, :scope > .homePlace');
  if (!topbar || !last) return;
  for (const id of ['btnAccount', 'btnInfo', 'btnRules', 'vqTopProf']) {
    const each = byId(id);
    if (each?.parentElement !== topbar) continue;
    if (last.nextElementSibling !== each) last.after(each);
    last = each;
  }
}
