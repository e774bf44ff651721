import { el, need } from '../../base/dom.ts';
import { withEmoji } from '../../base/emoji.ts';
import { setText } from '../../base/text.ts';
import type { AnyState } from './types.ts';

/** Tells an onlooker the place on the waiting list. */
export function queueBar(leave: () => void) {
  const text = el('span');
  const button = el('button', { type: 'button', class: 'button alt small', onClick: leave });
  button.textContent = 'IEȘI DIN AȘTEPTARE';
  const bar = el('div', { class: 'queueBar pane', hidden: true }, ...withEmoji('⏳'), text, button);
  // Under the table list.
  need('lobby').before(bar);
  return {
    show({ queuePos, me }: AnyState) {
      bar.hidden = !queuePos || me >= 0;
      const place = `Ești pe locul ${queuePos} în așteptare`;
      setText(text, `Privești masa. ${place}: te așezi automat când se eliberează un loc.`);
    },
    hide() {
      bar.hidden = true;
    },
  };
}
