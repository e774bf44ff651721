import { need } from '../base/dom.ts';
import { stageScale } from '../base/stage.ts';
import { tab } from '../base/storage.ts';
import { setText } from '../base/text.ts';
import { categoryOf } from './categories.ts';
import { buildCards } from './game-cards.ts';
import { draggable, glide } from './motion.ts';
import { catGames, view } from './state.ts';
import { tap } from './window.ts';

// The lobby shows one row at a time: the categories, or the games of one category.

const CARD_STEP = 614;
const TILE_STEP = 746;
/**
 * Horizontal position of the background picture when the row is at its start, and how far it moves
 * until the row's end.
 */
const BACKGROUND_START = -3791;
const BACKGROUND_SHIFT = 1900;

const isHome = (): boolean => view.current === 'home';
const row = (): HTMLElement => need(isHome() ? 'hub' : 'track');
const step = (): number => (isHome() ? TILE_STEP : CARD_STEP);

export function setView(wanted: string): void {
  const category = categoryOf(wanted === 'slots' ? 'sloturi' : wanted);
  const next = category && catGames(category).length ? category.id : 'home';
  const changed = next !== view.current;
  view.current = next;
  tab.write('vq_view', next);
  updateHistory(next);
  const home = isHome();
  need('hub').hidden = !home;
  need('track').hidden = home;
  need('btnBack').hidden = home;
  need('stage').classList.toggle('inRow', !home);
  setText(need('secTitle'), home ? 'Alege un joc' : category!.name);
  if (changed && !home) {
    buildCards();
    jump(0);
  }
  arrows();
}

/**
 * Updates the browser's history, so that Back leads from a category to the list of categories
 * instead of leaving the lobby.
 */
function updateHistory(next: string): void {
  const now: unknown = history.state?.row;
  if (next === 'home') {
    if (now) history.back();
  } else if (!now) history.pushState({ row: next }, '');
  else if (now !== next) history.replaceState({ row: next }, '');
}

/** Scrolls the row of games without an animation. */
export const jump = (left: number): void => need('track').scrollTo({ left, behavior: 'instant' });

let saving: ReturnType<typeof setTimeout> | undefined;

let waiting = false;

/** Updates the arrow buttons and the background's position, at most once per frame. */
function arrows(): void {
  if (waiting) return;
  waiting = true;
  requestAnimationFrame(() => {
    waiting = false;
    updateArrows();
  });
}

function updateArrows(): void {
  const now = row();
  const end = now.scrollWidth - now.clientWidth;
  const at = now.scrollLeft;
  need<HTMLButtonElement>('prev').disabled = at < 10;
  need<HTMLButtonElement>('next').disabled = at > end - 10;
  if (isHome()) return;
  const shift = BACKGROUND_START + (at / Math.max(1, end)) * BACKGROUND_SHIFT;
  need('bgPano').style.transform = `translateX(${shift}px)`;
  clearTimeout(saving);
  saving = setTimeout(
    () => tab.write('vq_scroll', String(Math.round(need('track').scrollLeft))),
    250,
  );
}

function turn(direction: -1 | 1): void {
  tap();
  const now = row();
  const { paddingLeft, paddingRight } = getComputedStyle(now);
  const freeWidth =
    now.clientWidth - Number.parseFloat(paddingLeft) - Number.parseFloat(paddingRight);
  const page = Math.max(1, Math.floor(freeWidth / step())) * step();
  glide(now, Math.round((now.scrollLeft + direction * page) / step()) * step());
}

export function startRows(): void {
  const rows = [need('track'), need('hub')];
  draggable(rows, stageScale, step);
  for (const each of rows) {
    // Browsers don't scroll to a focused card that is already partly visible, so this handler does.
    each.addEventListener('focusin', ({ target }) => {
      if (target instanceof Element && target.matches(':focus-visible'))
        target.closest('.card')?.scrollIntoView({ block: 'nearest', inline: 'nearest' });
    });
    each.addEventListener('scroll', arrows, { passive: true });
  }
  need('prev').addEventListener('click', () => turn(-1));
  need('next').addEventListener('click', () => turn(1));
  addEventListener('popstate', ({ state }) => setView(state?.row ?? 'home'));
  need('btnBack').addEventListener('click', () => {
    tap();
    setView('home');
  });
}
