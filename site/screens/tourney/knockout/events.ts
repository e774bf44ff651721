import type { Info, KnockoutServerEvents } from '../../../../logic/portal/tourneys/knockout.ts';
import { el } from '../../../base/dom.ts';
import { tableSound } from '../../../base/sound.ts';
import { fmt } from '../../../base/text.ts';
import { toast } from '../../../base/toast.ts';
import type { Connection } from '../../tables/connection.ts';
import { ask } from '../../tables/question.ts';
import { winnerMessage } from '../parts.ts';
import { goTo, KT, tablePage } from './addresses.ts';

/**
 * Events in the lobby of a knockout tournament: those of the game server, and `online`, which the
 * connection itself emits. `state` is declared only because the type of the connection requires it.
 */
export interface KnockoutEvents extends KnockoutServerEvents {
  online: boolean;
  state: unknown;
}

const MOVE_MS = 3000;
const LONG = 6000;

const bold = (before: string, strong: string, after: string): HTMLElement =>
  el('span', {}, before, el('b', {}, strong), after);

/** The last round for which the player was led to a table. */
let announcedRound = '';

/** Leads the player to the table of this round, after a moment to read the message about it. */
export function goToTable(round: string, info: Info | undefined): void {
  if (round === announcedRound) return;
  announcedRound = round;
  const go = (): void => goTo(tablePage(info));
  const first = round === info?.rounds[0];
  const title = first ? 'A ÎNCEPUT TURNEUL!' : `TE-AI CALIFICAT: ${round.toLocaleUpperCase('ro')}`;
  ask(title, 'Te așteaptă masa ta. Te ducem acolo…', [['MERGI LA MASĂ', 'gold', go]]);
  setTimeout(go, MOVE_MS);
}

interface Options {
  connection: Connection<KnockoutEvents>;
  info(): Info | undefined;
  take(info: Info): void;
  ended(): void;
}

export function handleEvents({ connection, info, take, ended }: Options): void {
  const on = <E extends Exclude<keyof KnockoutEvents, 'online' | 'state'>>(
    event: E,
    run: (news: KnockoutEvents[E]) => void,
  ): void =>
    connection.on(event, news => {
      if (news?.game === KT.game) run(news);
    });

  on('kInfo', take);
  on('kSeat', ({ round }) => goToTable(round, info()));
  on('kSoon', ({ min, name, at }) => {
    if (min > 5) {
      toast(`Turneul începe în ${min} de minute (la ${at}). Ești înscris!`, LONG);
      return;
    }
    const text = `${name}: la ${at} ești dus automat la masa ta. Ține pagina deschisă.`;
    ask('TURNEUL ÎNCEPE ÎN 5 MINUTE', text, [['AM ÎNȚELES']]);
  });
  on('kAdv', ({ round }) =>
    toast(
      `Te-ai calificat în ${round}! Masa următoare se deschide când se termină și cealaltă masă.`,
      LONG,
    ),
  );
  on('kOut', ({ place, entrants }) =>
    ask(
      'AI FOST ELIMINAT',
      bold(
        'Ai terminat pe locul ',
        `${place}`,
        ` din ${entrants}. Premiile se dau la finalul turneului.`,
      ),
      [['Bine']],
    ),
  );
  on('kPrize', ({ place, name, prize }) => {
    tableSound('win');
    const text = bold(`Locul ${place} la ${name}: `, `${fmt(prize)} puncte`, ' au intrat în cont.');
    ask('🏆 PREMIU!', winnerMessage(place, text), [['Super']]);
  });
  on('kDone', ({ winner }) => {
    toast(winner ? `Turneul s-a încheiat. Campion: ${winner.name}` : 'Turneul s-a încheiat.', LONG);
    ended();
  });
}
