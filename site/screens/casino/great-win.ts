import './great-win.css';
import { el, need } from '../../base/dom.ts';
import { countUp, reducedMotion, wait } from '../../base/motion.ts';
import { tableSound } from '../../base/sound.ts';
import { CASINO_CHIPS, chipEl } from '../cards/chips.ts';
import { fly } from '../cards/flight.ts';

/** A win of at least this many times the stake is celebrated. */
const GREAT_WIN_FACTOR = 8;
const SHOWN_MS = 2000;
const CHIPS = 28;

/** Drops chips of all colours over the whole width of the stage. */
function dropChips(): void {
  for (let i = 0; i < CHIPS; i++) {
    const [, colour] = CASINO_CHIPS[i % CASINO_CHIPS.length];
    const x = 1920 * Math.random();
    const chip = chipEl(colour);
    chip.style.setProperty('--chip', `${60 + 50 * Math.random()}px`);
    void fly(chip, {
      from: { x, y: -80 },
      to: { x: x + 240 * (Math.random() - 0.5), y: 1160 },
      ms: 900 + 500 * Math.random(),
      delay: 700 * Math.random(),
      easing: 'cubic-bezier(.4,0,.9,.7)',
      turn: [0, 500 * (Math.random() - 0.5)],
    });
  }
}

/**
 * Shows a banner for a win of at least `GREAT_WIN_FACTOR` times the stake; smaller wins have only
 * their usual message.
 */
export async function celebrate(won: number, stake: number): Promise<void> {
  if (stake === 0 || won < GREAT_WIN_FACTOR * stake) return;
  tableSound('allin');
  const sum = el('span');
  // Hidden from screen readers, because they already read out the usual message about the win.
  const banner = el(
    'div',
    { class: 'greatWin', 'aria-hidden': 'true' },
    el('h2', { class: 'title' }, 'CÂȘTIG MARE!'),
    el('b', { class: 'amount' }, '+', sum),
  );
  need('stage').append(banner);
  if (!reducedMotion()) dropChips();
  void countUp(sum, 0, won, 900, part => 1 - (1 - part) ** 3);
  await wait(SHOWN_MS);
  banner.classList.add('leaving');
  await wait(300);
  banner.remove();
}
