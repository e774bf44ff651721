import { expect, test } from 'vitest';
import { eventually } from '../../tests/kit/eventually.ts';
import { trapFocus } from './focus.ts';

const hide = (box: HTMLElement) => {
  box.hidden = true;
};
const remove = (box: HTMLElement) => box.remove();

test.each([hide, remove])(
  'focus trap: releases the page if the window disappears without being closed (%o)',
  async vanish => {
    document.body.innerHTML = '<main><button>JOACĂ</button></main><div id="window"></div>';
    const [game, box] = [...document.body.children] as HTMLElement[];
    game.querySelector('button')!.focus();
    const release = trapFocus(box, () => {});
    expect(game.inert).toBe(true);
    vanish(box);
    await eventually(() => expect(game.inert).toBe(false));
    expect(document.activeElement?.textContent).toBe('JOACĂ');

    box.hidden = false;
    document.body.append(box);
    trapFocus(box, () => {});
    release(); // a late release must not affect the new window
    expect(game.inert).toBe(true);
  },
);
