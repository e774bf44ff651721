import { expect, test, vi } from 'vitest';
import '../../../shell/frame/steady-press.ts';
import { cardEl } from '../../cards/card.ts';
import { handRow } from './hand.ts';

test('a double click on a trump that wins the trick does not play the next trump', () => {
  const host = document.createElement('div');
  document.body.replaceChildren(host);
  document.elementFromPoint = () => host.firstElementChild;
  const play = vi.fn();
  const hand = handRow({ host, card: cardEl, step: 100, press: play });
  for (const cards of [['Ah', 'Kh'], ['Kh']]) {
    hand.show({ cards, trump: 'h', playable: cards });
    const first = host.firstElementChild!;
    first.dispatchEvent(new PointerEvent('pointerdown', { bubbles: true }));
    first.dispatchEvent(new MouseEvent('click', { bubbles: true, detail: 1 }));
  }
  expect(play.mock.calls).toEqual([['Ah']]);
});
