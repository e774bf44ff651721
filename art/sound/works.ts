import type { Work } from '../work.ts';
import { allin, casino, cheer, noMoreBets, turn, win } from './casino.ts';
import { type Key, play, type Tune } from './music.ts';
import type { Slot } from './slots/slot.ts';
import { slots } from './slots.ts';
import { ball, check, chip, click, closed, deal, die, flip, fold } from './table.ts';
import { type Make, seeded } from './wave.ts';
import { type Kind, write } from './write.ts';

// All sounds with their path and kind. The kind determines the loudness.

const work = (to: string, from: string, kind: Kind, make: Make): Work => ({
  to: `public/${to}`,
  from: `sound/${from}.ts`,
  make: file => write(file, make(seeded(to)), kind),
});

const tune =
  (key: Key, notes: Tune): Make =>
  rnd =>
    play(key, notes, rnd);

const poker = (name: string, kind: Kind, make: Make) =>
  work(`games/poker/assets/snd/${name}.mp3`, kind === 'touch' ? 'table' : 'casino', kind, make);

const kinds: Record<Exclude<keyof Slot, 'key'>, Kind> = {
  roll_music: 'loop',
  roll_stop_click: 'click',
  win_sound: 'win',
  line: 'call',
  count_sound: 'loop',
  insert_coin: 'click',
  redblack: 'loop',
};

export const sounds: Work[] = [
  work('assets/menu/click.mp3', 'table', 'click', click),
  work('games/nutesupara/snd/dice.wav', 'table', 'touch', die),
  poker('deal', 'touch', deal),
  poker('flip', 'touch', flip),
  poker('fold', 'touch', fold),
  poker('chip', 'touch', chip),
  poker('check', 'touch', check),
  poker('turn', 'call', tune(casino, turn)),
  poker('win', 'win', tune(casino, win)),
  poker('allin', 'win', tune(casino, allin)),
  work('games/roulette/assets/snd/roll.mp3', 'table', 'touch', ball),
  work('games/roulette/assets/snd/closed.mp3', 'table', 'touch', closed),
  work('games/roulette/assets/snd/nomorebets.mp3', 'casino', 'call', noMoreBets),
  work('games/roulette/assets/snd/iuhu.mp3', 'casino', 'win', cheer),
  ...Object.entries(slots).flatMap(([game, { key, ...slot }]) =>
    Object.entries(slot).map(([name, sound]) =>
      work(
        `games/${game}/assets/snd/${name}.mp3`,
        `slots/${game}`,
        kinds[name as keyof typeof slot],
        typeof sound === 'function' ? sound : tune(key, sound),
      ),
    ),
  ),
];
