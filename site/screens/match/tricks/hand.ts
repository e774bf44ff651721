import { el } from '../../../base/dom.ts';
import { rovingFocus } from '../../../base/roving-focus.ts';

interface HandRow {
  host: HTMLElement;
  card(code: string): HTMLElement;
  /** Maximum distance from one card to the next, in stage pixels. */
  step: number;
  press(code: string): void;
}

interface Shown {
  cards: string[];
  trump: string;
  /** The cards that the player may play now; undefined during the turns of other players. */
  playable?: string[];
}

/** Width available for the row of cards, in stage pixels. */
const ROW_WIDTH = 1180;

/** Shows the player's cards in a row. */
export function handRow({ host, card, step, press }: HandRow) {
  const held = new Map<string, HTMLButtonElement>();
  let dealt = false;
  const enterAt = rovingFocus(host);

  const pick = (code: string, nth: number, trump: boolean) => {
    const button = el(
      'button',
      // All trumps have the label ATU. Their ids tell them apart, so that the second press of a
      // double click can't play another trump.
      { type: 'button', id: `card-${code}`, onClick: () => press(code) },
      card(code),
      trump && el('i', {}, 'ATU'),
    );
    // The cards of a new hand are dealt one by one; cards added later have an animation of their
    // own.
    if (dealt) {
      button.classList.add('dealt');
      button.style.setProperty('--nth', String(nth));
    } else if (held.size > 0) button.classList.add('new');
    return button;
  };

  const clear = () => {
    held.clear();
    host.replaceChildren();
  };

  return {
    clear,
    /** Announces a new hand, so that its cards are animated as they are dealt. */
    deal(): void {
      clear();
      dealt = true;
    },
    show({ cards, trump, playable }: Shown): void {
      for (const [code, button] of held) {
        if (cards.includes(code)) continue;
        button.remove();
        held.delete(code);
      }
      const added = cards.map((code, nth) => {
        const known = held.get(code);
        return [code, known ?? pick(code, nth, code[1] === trump)] as const;
      });
      for (const [nth, [code, button]] of added.entries()) {
        held.set(code, button);
        if (host.children[nth] !== button) host.insertBefore(button, host.children[nth] ?? null);
        const can = playable?.includes(code) ?? false;
        button.classList.toggle('can', can);
      }
      const first = added.find(([code]) => playable?.includes(code));
      if (first) enterAt(first[1]);
      if (cards.length > 0) dealt = false;
      host.classList.toggle('playing', playable !== undefined);
      host.style.setProperty(
        '--step',
        `${Math.min(step, ROW_WIDTH / Math.max(1, cards.length))}px`,
      );
    },
  };
}
