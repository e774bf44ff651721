import { cardStr } from '../../logic/base/cards.ts';
import { randomInt } from '../../logic/base/chance.ts';
import { adjustBots } from '../../logic/poker/bot-count.ts';
import type { Uid } from '../../logic/poker/records.ts';
import { Table } from '../../logic/poker/table.ts';
import { seeded } from './chance.ts';
import { fakeClock } from './clock.ts';

interface PokerOptions {
  variant: 'holdem' | 'draw';
  seats: number;
  hands: number;
  seed: number;
}

/**
 * Plays many poker hands with people and computer players. The people join and leave during a hand,
 * become inactive, send invalid actions and buy chips. After each step, no chips may be missing and
 * no player may see another one's hidden cards. Throws at the first error.
 */
export function playPokerHands({ variant, seats, hands, seed }: PokerOptions) {
  const rnd = seeded(seed);
  const clock = fakeClock();
  const one = <T>(...items: T[]): T => items[randomInt(items.length, rnd)];
  const fail = (what: string): never => {
    throw new Error(`${what} in hand ${table.handNo} of seed ${seed}`);
  };
  const met = { sidePots: 0, leavers: 0, rebuys: 0, showdowns: 0 };

  /** Number of chips that have to be on the table. */
  let expectedChips = 0;
  let ruined = new Set<Uid>();
  class Watched extends Table {
    override act(uid: Uid, action: unknown, amount?: unknown): boolean {
      const done = super.act(uid, action, amount);
      if (!done && String(uid).startsWith('bot')) fail(`A computer's ${action} was refused`);
      return done;
    }
  }
  const table: Table = new Watched(
    { id: 't', name: 'T', sb: 5, bb: 10, minBuy: 200, maxBuy: 1000, seats, variant },
    {
      ...clock,
      rnd,
      onLeave({ chips }) {
        expectedChips -= chips;
        met.leavers++;
      },
      onHandEnd({ hand }, { players }) {
        met.showdowns += Number(hand?.result?.showdown);
        if (hand?.result?.winners.some(({ pot = 0 }) => pot > 0)) met.sidePots++;
        ruined = new Set(players.filter(({ bot, chips }) => bot && !chips).map(({ uid }) => uid));
        for (const { bet, won, chips, start } of players) {
          if (chips !== start - bet + won) fail('A summary does not add up');
        }
      },
      onCleared() {
        // Computer players who have lost everything get new chips.
        for (const { chips, rebuy } of table.players().filter(({ uid }) => ruined.has(uid))) {
          if (chips !== rebuy) fail('A computer has not got its chips back');
          expectedChips += chips;
        }
      },
    },
  );
  const inPlay = () =>
    table.players().reduce((sum, { chips }) => sum + chips, 0) +
    (table.hand && !table.hand.result ? table.potTotal() : 0);

  const check = (): void => {
    if (inPlay() !== expectedChips) fail(`${inPlay()} chips instead of ${expectedChips}`);
    for (const { uid, chips } of table.players()) {
      if (!Number.isSafeInteger(chips) || chips < 0) fail(`${uid} has ${chips} chips`);
    }
    const ev = JSON.stringify(table.drainEvents());
    for (const viewer of [null, ...table.humans().map(({ uid }) => uid)]) {
      const seen = JSON.stringify(table.view(viewer)) + ev;
      for (const { uid, hole, shown, folded } of table.players()) {
        if (uid === viewer || (shown && !folded)) continue;
        const card = hole.map(cardStr).find(text => seen.includes(`"${text}"`));
        if (card) fail(`${viewer} sees the ${card} of ${uid}`);
      }
    }
  };

  let people = 0;
  const step = (): void => {
    const { toAct = -1 } = table.hand ?? {};
    const actor = table.seats[toAct];
    const person = one(...table.humans());
    const mood = rnd();
    if (mood < 0.02 || !person) {
      if (table.freeSeats().length > 0) {
        const chips = 200 + randomInt(801, rnd);
        expectedChips += chips;
        table.sit(
          { uid: ++people, name: `P${people}`, chips },
          one(null, randomInt(seats, rnd), -1),
        );
      }
    } else if (mood < 0.03) table.stand(person.uid);
    else if (mood < 0.04) table.sitOut(person.uid);
    else if (mood < 0.08) table.sitBack(person.uid);
    else if (mood < 0.1 || person.broke) {
      if (!table.hand || !person.inHand) {
        expectedChips += 300;
        met.rebuys++;
        table.addChips(person.uid, 300);
      }
    } else if (mood < 0.11) keepTable();
    else if (actor && !actor.bot && mood < 0.9) {
      const amount = one<unknown>(randomInt(2000, rnd), 33.7, Number.NaN, '80', null, [
        0,
        2,
        2,
        9,
        'x',
      ]);
      table.act(actor.uid, one('fold', 'check', 'call', 'call', 'raise', 'allin', 'draw'), amount);
    } else if (!clock.next()) table.maybeStart();
  };
  /** Lets computer players join and leave, and counts the chips that they bring. */
  const keepTable = (): void => {
    const before = new Set(table.players());
    adjustBots(table, seats - 1);
    for (const player of table.players()) if (!before.has(player)) expectedChips += player.chips;
  };

  for (let steps = 0; table.handNo < hands; steps++) {
    if (steps > hands * 1000) fail('The table is stuck');
    step();
    check();
  }
  table.close();
  if (expectedChips !== 0) fail(`${expectedChips} chips stayed behind`);
  return met;
}
