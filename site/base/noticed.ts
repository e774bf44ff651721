/** The time that people need to notice a change and to hold back a press. */
export const NOTICE_MS = 400;

/**
 * Remembers when a control last changed its action. A press right after such a change was meant for
 * the previous action and must not stake credit. `steady-press.ts` ignores clicks of this kind, but
 * neither the keys of a game nor clicks on controls with `data-quick`; these need this function.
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
