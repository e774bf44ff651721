/** The time that people need to notice a change and to hold back a press. */
export const NOTICE_MS = 400;

/**
 * Remembers when a control last changed its action. A press right after such a change was meant for
 * the previous action and must not stake credit. On every page, `steady-press.ts` ignores such
 * clicks. This function is for what it doesn't cover: keys of a game, and controls with `data-quick`.
 */
export function followAction() {
  let action = '';
  let noticedAt = 0;
  return {
    /** Sets the control's current action: any text that is different for each action. */
    changeTo(next: string, ms = NOTICE_MS): void {
      if (next === action) return;
      if (action) noticedAt = performance.now() + ms;
      action = next;
    },
    /** Whether the player can have noticed what the control does now. */
    isNoticed: (): boolean => performance.now() >= noticedAt,
  };
}
