import { expect, test, vi } from 'vitest';
import { holdFocus } from './focus.ts';

test('a window that somebody else hides lets go of the page', async () => {
  document.body.innerHTML = '<main><button>JOACĂ</button></main><div id="window"></div>';
  const [game, box] = [...document.body.children] as HTMLElement[];
  game.querySelector('button')!.focus();
  const release = holdFocus(box, () => {});
  expect(game.inert).toBe(true);
  box.hidden = true;
  await vi.waitFor(() => expect(game.inert).toBe(false));
  expect(document.activeElement?.textContent).toBe('JOACĂ');

  box.hidden = false;
  holdFocus(box, () => {});
  release(); // its owner learns of it late
  expect(game.inert).toBe(true);
});
