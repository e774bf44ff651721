/** The time that people need to notice a change and to hold back a press. */
const NOTICE_MS = 400;

/**
 * Follows what a control does. A press right after a change was meant for the action before, and
 * must not stake credit. The page ignores such clicks itself, unless the control has `data-quick`,
 * but not the keys of a game.
 */
export function followAction() {
  let action = '';
  let noticedAt = 0;
  return {
    /** Called with any text that differs if the control does something else now. */
    changeTo(next: string, ms = NOTICE_MS): void {
      if (next === action) return;
      if (action) noticedAt = performance.now() + ms;
      action = next;
    },
    /** Whether the player can have noticed what the control does now. */
    isNoticed: (): boolean => performance.now() >= noticedAt,
  };
}
