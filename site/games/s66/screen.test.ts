import { expect, test, vi } from 'vitest';
import { S66Engine } from '../../../logic/cards/s66.ts';
import { seeded } from '../../../tests/kit/chance.ts';
import { mountScreen } from '../../../tests/kit/match-screen.ts';
import { players } from '../../../tests/kit/timed-match.ts';
import { page } from './page.ts';
import { s66Screen } from './screen.ts';
import type { S66State, S66Ui } from './types.ts';

const { Game } = S66Engine;

test('66: shows the result of a hand over the next deal, but not over its tricks', () => {
  vi.useFakeTimers();
  const tell = mountScreen<S66State, S66Ui>(page.body);
  const rnd = seeded(1);
  const g = Game.newGame(players(2), rnd, { points: 7 });
  const screen = s66Screen();
  /** Plays on until an event with this name occurs. */
  const playTo = (name: string) => {
    for (let heard = false; !heard; ) {
      const seat = Game.current(g);
      Game.act(g, seat, Game.bot(g, seat, rnd), rnd);
      const ev = Game.drain(g);
      heard = ev.some(({ t }) => t === name);
      tell(screen, Game.current(g), Game.view(g, 0), ev);
    }
  };
  const bannerShown = () => !document.getElementById('handEnd')!.hidden;

  playTo('handEnd');
  vi.advanceTimersByTime(1000);
  expect(bannerShown()).toBe(true);
  playTo('trick');
  expect(bannerShown()).toBe(false);

  // After a stalled connection, the end of the hand and the next trick arrive at once.
  playTo('handEnd');
  playTo('trick');
  vi.advanceTimersByTime(1000);
  expect(bannerShown()).toBe(false);
});
