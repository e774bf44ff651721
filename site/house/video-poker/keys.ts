import { byId, typing } from '../../base/dom.ts';

interface Keys {
  /** Space and Enter. */
  press(): void;
  /** 1 to 5. */
  toggle(place: number): void;
  /** Any other key, in small letters. */
  other?(key: string): void;
}

/** Whether the focus lies on something that answers keys by itself: a window, the top bar, a card. */
const answersItself = (focus: Element | null): boolean =>
  focus !== null &&
  (focus.closest('[role=dialog]:not(#gamble)') !== null ||
    (focus.matches('button') && !focus.closest('.desk, #gamble')));

/** The machine's keys; they rest while the player writes or a window is open. */
export function machineKeys({ press, toggle, other }: Keys): void {
  addEventListener('keydown', event => {
    const { key } = event;
    if (event.repeat || event.ctrlKey || event.metaKey || event.altKey || typing()) return;
    if (byId('info')?.hidden === false) return;
    const focus = document.activeElement;
    if (key === ' ' || key === 'Enter') {
      if (answersItself(focus)) return;
      event.preventDefault();
      press();
    } else if (focus?.closest('[role=dialog]:not(#gamble)')) return;
    else if (key >= '1' && key <= '5') toggle(Number(key) - 1);
    else other?.(key.toLowerCase());
  });
}
