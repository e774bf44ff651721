import { byId, el } from '../../base/dom.ts';
import { withEmoji } from '../../base/emoji.ts';
import { isFromHostSite } from '../../base/host.ts';
import { reducedMotion } from '../../base/motion.ts';

interface TableChoice {
  card: HTMLElement;
  button: HTMLButtonElement;
}

/**
 * Returns a score for how well a table suits a player who wants to play at once; NaN if the player
 * can't join it.
 */
function score(card: Element): number {
  const button = card.querySelector<HTMLButtonElement>('[data-t]');
  const has = (name: string) => card.classList.contains(name);
  if (!button || button.disabled || (has('priv') && !has('mine'))) return Number.NaN;
  const seats = [...card.querySelectorAll('.dots i')];
  const marked = (name: string) => seats.filter(seat => seat.classList.contains(name)).length;
  const people = marked('on');
  const bots = marked('bot');
  const free = seats.length ? seats.length - people - bots : 1;
  return (
    (has('mine') ? 10_000 : 0) +
    (has('hasfr') ? 500 : 0) +
    (button.classList.contains('gold') ? 300 : -300) +
    (free > 0 ? 100 : 0) +
    20 * people +
    4 * bots
  );
}

export function bestTable(tables: Element): TableChoice | undefined {
  let best: HTMLElement | undefined;
  let most = Number.NEGATIVE_INFINITY;
  for (const card of tables.querySelectorAll<HTMLElement>('.tcard')) {
    const points = score(card);
    if (points > most) [best, most] = [card, points];
  }
  const button = best?.querySelector<HTMLButtonElement>('[data-t]');
  return best && button ? { card: best, button } : undefined;
}

function joinBestTable(tables: Element): boolean {
  const best = bestTable(tables);
  if (!best) return false;
  best.card.classList.add('vqQpick');
  best.card.scrollIntoView({ block: 'nearest', behavior: reducedMotion() ? 'auto' : 'smooth' });
  setTimeout(() => best.button.click(), 350);
  return true;
}

/**
 * Adds a button above the table list that joins the best table. With `?quick=1` in the URL, the
 * player joins automatically, but only if the host site has opened the page: otherwise, players would
 * pay a stake without having pressed anything, perhaps to an opponent who has sent the link.
 */
export function offerQuickSeat(): void {
  const list = byId('lobby');
  const tables = byId('tables');
  if (!list || !tables || byId('vqQuick')) return;

  const press = () => {
    if (!joinBestTable(tables)) button.disabled = true;
    setTimeout(() => {
      button.disabled = false;
    }, 1500);
  };
  const button = el(
    'button',
    { type: 'button', id: 'vqQuick', class: 'button violet finger', onClick: press },
    el('span', {}, ...withEmoji('⚡ JOC RAPID')),
    el('small', {}, 'te așază la cea mai bună masă'),
  );
  tables.before(button);

  if (new URLSearchParams(location.search).get('quick') !== '1' || !isFromHostSite()) return;
  const watcher = new MutationObserver(() => check());
  const check = () => {
    if (list.hidden || !tables.querySelector('[data-t]')) return;
    watcher.disconnect();
    setTimeout(() => joinBestTable(tables), 500);
  };
  watcher.observe(list, { attributes: true, attributeFilter: ['hidden'] });
  watcher.observe(tables, { childList: true, subtree: true });
  check();
}
