import { expect, test } from 'vitest';
import { soon } from '../../tests/kit/soon.ts';
import { holdFocus } from './focus.ts';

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
    const release = holdFocus(box, () => {});
    expect(game.inert).toBe(true);
    vanish(box);
    await soon(() => expect(game.inert).toBe(false));
    expect(document.activeElement?.textContent).toBe('JOACĂ');

    box.hidden = false;
    document.body.append(box);
    holdFocus(box, () => {});
    release(); // a late release must not affect the new window
    expect(game.inert).toBe(true);
  },
);
