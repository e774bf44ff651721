import { el, need } from '../../base/dom.ts';
import { device } from '../../base/storage.ts';
import { setText } from '../../base/text.ts';
import type { SahState, SahUi } from './types.ts';

const KEY = 'veskora_sah_nivel';
const LV_NAME = [
  'Începător',
  'Novice',
  'Ușor',
  'Ușor +',
  'Mediu',
  'Mediu +',
  'Avansat',
  'Expert',
  'Maestru',
  'Mare maestru',
];
const TOP = LV_NAME.length;

const clampLevel = (value: unknown): number =>
  Math.min(TOP, Math.max(1, Math.round(Number(value)) || 1));

/**
 * Lets the player choose the computer's level in the table list. Wins against the computer raise
 * it.
 */
export function levelPicker(offerLevel: () => void) {
  let level = clampLevel(device.read(KEY));
  /**
   * The level last sent to the table, which stores it with the player's seat; 0 if none was sent.
   */
  let sent = 0;

  const choose = (wanted: number) => {
    level = clampLevel(wanted);
    device.write(KEY, String(level));
    draw();
    offerLevel();
  };
  const dots = LV_NAME.map((name, i) =>
    el('button', { type: 'button', 'aria-label': name, onClick: () => choose(i + 1) }),
  );
  need('lvDots').replaceChildren(...dots);
  need('lvMinus').addEventListener('click', () => choose(level - 1));
  need('lvPlus').addEventListener('click', () => choose(level + 1));

  const draw = () => {
    setText(need('lvNum'), level);
    setText(need('lvName'), LV_NAME[level - 1]);
    need<HTMLButtonElement>('lvMinus').disabled = level === 1;
    need<HTMLButtonElement>('lvPlus').disabled = level === TOP;
    dots.forEach((dot, i) => {
      dot.classList.toggle('on', i < level);
    });
  };
  draw();

  return {
    /** Sends the chosen level to the table, unless the table has it already. */
    send({ me, seats }: SahState, ui: SahUi) {
      if (me < 0) {
        sent = 0;
        return;
      }
      if (seats[me]?.botLv === level) sent = level;
      if (sent === level) return;
      sent = level;
      void ui.act({ type: 'botLv', level });
    },
    /** Raises the level after a win against a computer that played at the chosen level or above. */
    raise(ui: SahUi, played = level) {
      if (played < level || level >= TOP) return;
      choose(played + 1);
      const name = LV_NAME[level - 1];
      setTimeout(() => ui.toast(`Nivel nou: ${level} · ${name}`, 3200), 2600);
    },
  };
}
