import { need } from '../../../base/dom.ts';
import { DRAG_THRESHOLD } from '../../../base/stage.ts';
import { REST_MS } from './pointer.ts';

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

  /** Where and when the first finger touched the screen. */
  let first = { clientX: 0, clientY: 0, at: 0 };
  /** Distance between two fingers when the second one touched the screen. */
  let startDistance = 0;
  type Place = Pick<Touch, 'clientX' | 'clientY'>;
  const distance = (a: Place, b: Place) => Math.hypot(a.clientX - b.clientX, a.clientY - b.clientY);
  addEventListener('touchstart', ({ touches, timeStamp }) => {
    const [a, b] = touches;
    if (!b) first = { clientX: a.clientX, clientY: a.clientY, at: timeStamp };
    // At the table, the first finger may already be aiming, or it may be the player's palm.
    const isBusy =
      view === 'joc' && (distance(a, first) > DRAG_THRESHOLD || timeStamp - first.at > REST_MS);
    const pinches = touches.length === 2 && !isBusy && ![a, b].some(isOtherArea);
    startDistance = pinches ? distance(a, b) : 0;
  });
  stage.addEventListener(
    'touchmove',
    event => {
      if (!startDistance || event.touches.length !== 2) return;
      event.preventDefault();
      const spread = distance(event.touches[0], event.touches[1]) / startDistance;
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
