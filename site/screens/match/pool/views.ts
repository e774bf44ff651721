import { need } from '../../../base/dom.ts';

// The two views of a pool game: the hall, and the table from above, which fills the whole stage.

type View = 'sala' | 'joc';

/** Inside these elements, the mouse wheel and two-finger gestures don't switch the view. */
const OTHER_AREAS = '.overlay, .panel, .soc-chat, #lobby, #force, #hands';
const PAUSE_MS = 500;

export function poolViews(changed: (view: View) => void) {
  const stage = need('stage');
  let view: View = 'sala';
  let last = 0;

  const set = (next: View) => {
    if (next === view) return;
    view = next;
    stage.classList.replace(next === 'joc' ? 'vSala' : 'vJoc', next === 'joc' ? 'vJoc' : 'vSala');
    changed(view);
  };
  stage.classList.add('vSala');

  const press = (id: string, act: () => void) => need(id).addEventListener('click', act);
  press('goTable', () => set('joc'));
  press('backSala', () => set('sala'));
  press('sRules', () => need('btnInfo').click());
  press('sTables', () => need('btnLobby').click());
  // A double click on the picture of the hall opens the view from above. With the keyboard,
  // pressing the picture once is enough.
  need('salaImg').addEventListener('dblclick', () => set('joc'));
  need('salaImg').addEventListener('click', event => event.detail === 0 && set('joc'));

  const isOtherArea = ({ target }: Event | Touch) =>
    target instanceof Element && target.closest(OTHER_AREAS) !== null;

  stage.addEventListener(
    'wheel',
    event => {
      if (isOtherArea(event)) return;
      event.preventDefault();
      const next = event.deltaY < -4 ? 'joc' : event.deltaY > 4 ? 'sala' : view;
      if (next === view || event.timeStamp - last < PAUSE_MS) return;
      last = event.timeStamp;
      set(next);
    },
    { passive: false },
  );

  /** Distance between two fingers when the second one touched the screen. */
  let startDistance = 0;
  const distance = ({ touches: [a, b] }: TouchEvent) =>
    Math.hypot(a.clientX - b.clientX, a.clientY - b.clientY);
  stage.addEventListener('touchstart', event => {
    const pinches = event.touches.length === 2 && ![...event.touches].some(isOtherArea);
    startDistance = pinches ? distance(event) : 0;
  });
  stage.addEventListener(
    'touchmove',
    event => {
      if (!startDistance || event.touches.length !== 2) return;
      event.preventDefault();
      const spread = distance(event) / startDistance;
      const next = spread > 1.25 ? 'joc' : spread < 0.75 ? 'sala' : view;
      if (next === view) return;
      startDistance = 0;
      set(next);
    },
    { passive: false },
  );
  stage.addEventListener('touchend', () => {
    startDistance = 0;
  });

  const atTable = () => view === 'joc';
  return {
    atTable,
    /**
     * Whether key presses apply to the table. They don't while a window or the table list covers
     * it.
     */
    hasKeys: () => atTable() && !need('joc').closest('[inert]'),
  };
}
