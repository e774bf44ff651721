import { tableSound } from '../../base/sound.ts';
import { fmt } from '../../base/text.ts';
import type { Connection } from '../tables/connection.ts';
import { ask } from '../tables/question.ts';
import type { EveningEvents } from './evening.ts';
import { winnerMessage } from './parts.ts';

/**
 * Tells players at the end of their tournament what they have won, or why they get no prize. Used
 * at the table and in the lobby.
 */
export function showPrizes({ on }: Pick<Connection<EveningEvents>, 'on'>): void {
  on('tNoPrize', ({ name, place, min, hands }) =>
    ask(
      'FĂRĂ PREMIU',
      `${name}: ai terminat pe locul ${place}, dar premiile se dau doar celor care au jucat efectiv la masă (cel puțin ${min} mâini în care ai făcut tu mutarea; tu ai ${hands}). Premiul a trecut la următorul jucător.`,
      [['AM ÎNȚELES']],
    ),
  );
  on('tPrize', ({ name, place, prize }) => {
    tableSound('win');
    const won = `${fmt(prize)} credite. Premiul a intrat în cont.`;
    const text = `${name}: ai terminat pe locul ${place} și ai câștigat ${won}`;
    ask('FELICITĂRI!', winnerMessage(place, text), [['SUPER']]);
  });
}
