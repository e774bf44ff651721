import { need } from '../base/dom.ts';
import { stageScale } from '../base/stage.ts';
import { tab } from '../base/storage.ts';
import { setText } from '../base/text.ts';
import { categoryOf } from './categories.ts';
import { buildCards } from './game-cards.ts';
import { draggable, glide } from './motion.ts';
import { catGames, view } from './state.ts';
import { tap } from './window.ts';

// One row shows at a time: the categories, or the games of one of them.

const CARD_STEP = 614;
const TILE_STEP = 746;
/** How far the hall behind is moved when the row stands at its beginning, and how far it goes. */
const HALL_START = -3791;
const HALL_WAY = 1900;

const isHome = (): boolean => view.current === 'home';
const row = (): HTMLElement => need(isHome() ? 'hub' : 'track');
const step = (): number => (isHome() ? TILE_STEP : CARD_STEP);

export function setView(wish: string): void {
  const category = categoryOf(wish === 'slots' ? 'sloturi' : wish);
  const next = category && catGames(category).length ? category.id : 'home';
  const changed = next !== view.current;
  view.current = next;
  tab.write('vq_view', next);
  noteStep(next);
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

/** The browser's Back leads from a category to the first row, not out of the lobby. */
function noteStep(next: string): void {
  const now: unknown = history.state?.row;
  if (next === 'home') {
    if (now) history.back();
  } else if (!now) history.pushState({ row: next }, '');
  else if (now !== next) history.replaceState({ row: next }, '');
}

/** Puts the game row somewhere without any motion. */
export const jump = (left: number): void => need('track').scrollTo({ left, behavior: 'instant' });

let saving: ReturnType<typeof setTimeout> | undefined;

let waiting = false;

/** Shows the arrows that lead somewhere, and moves the hall behind the games: once for a frame. */
function arrows(): void {
  if (waiting) return;
  waiting = true;
  requestAnimationFrame(() => {
    waiting = false;
    follow();
  });
}

function follow(): void {
  const now = row();
  const end = now.scrollWidth - now.clientWidth;
  const at = now.scrollLeft;
  need<HTMLButtonElement>('prev').disabled = at < 10;
  need<HTMLButtonElement>('next').disabled = at > end - 10;
  if (isHome()) return;
  const shift = HALL_START + (at / Math.max(1, end)) * HALL_WAY;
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
  const room = now.clientWidth - Number.parseFloat(paddingLeft) - Number.parseFloat(paddingRight);
  const page = Math.max(1, Math.floor(room / step())) * step();
  glide(now, Math.round((now.scrollLeft + direction * page) / step()) * step());
}

export function startRows(): void {
  const rows = [need('track'), need('hub')];
  draggable(rows, stageScale, step);
  for (const each of rows) {
    // Browsers leave a card where it is as long as a part of it can be seen.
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
