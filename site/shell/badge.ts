/** Shows a count on a small red bubble: none at 0, "9+" above 9. */
export function showCount(bubble: HTMLElement, count: number): void {
  bubble.hidden = !(count > 0);
  bubble.textContent = count > 9 ? '9+' : String(count);
}
