import { need } from '../../base/dom.ts';
import { goHome } from '../../base/leave.ts';
import { toast } from '../../base/toast.ts';
import { ask } from '../tables/question.ts';
import type { AnyState, MatchNet } from './types.ts';

/** Games with a knockout tournament, and its lobby. */
const KT_LOBBY: Record<string, string> = {
  remi: 'turneu_remi',
  remi_tabla: 'turneu_remi_tabla',
  table: 'turneu_table',
  sah: 'turneu_sah',
};

interface LeavingOptions {
  game: string;
  net: MatchNet;
  state(): AnyState | null;
  showTables(): void;
}

/** Everything that ends with an empty seat. */
export function leaving({ game, net, state, showTables }: LeavingOptions) {
  let then: (() => void) | undefined;

  const standUp = (after?: () => void) => {
    then = after;
    void net.leave();
  };
  const playing = () => state()?.phase === 'playing';
  const seated = () => (state()?.me ?? -1) >= 0;
  /** Nothing is staked at a tournament's table. */
  const free = () => state()?.stake === 0;

  net.on('left', ({ tourney }) => {
    const follow = then;
    then = undefined;
    if (tourney && KT_LOBBY[game]) {
      toast('Masa de turneu s-a încheiat. Te ducem în lobby-ul turneului…', 2500);
      setTimeout(() => {
        location.href = `../${KT_LOBBY[game]}/index.html`;
      }, 1800);
    } else if (follow) {
      follow();
    } else {
      toast('Te-ai ridicat de la masă');
      setTimeout(showTables, 900);
    }
  });

  need('btnLeave').addEventListener('click', () => {
    if (!playing()) return standUp();
    const text = free()
      ? 'Dacă pleci acum, pierzi partida.'
      : 'Dacă pleci acum, pierzi miza pusă la această partidă.';
    ask('PĂRĂSEȘTI PARTIDA?', text, [
      ['RĂMÂN', 'ghost'],
      ['PLEC', 'gold', () => standUp()],
    ]);
  });

  need('btnHome').addEventListener('click', () => {
    if (!seated()) return goHome();
    const running = free()
      ? 'Dacă pleci acum, pierzi partida.'
      : 'Partida e în curs: dacă pleci acum, pierzi miza.';
    const text = playing() ? running : 'Te ridici de la masă.';
    const leave = () => {
      standUp(goHome);
      setTimeout(goHome, 4000);
    };
    ask('ÎNAPOI ÎN MENIU?', text, [
      ['RĂMÂN', 'ghost'],
      ['DA', 'gold', leave],
    ]);
  });

  return {
    standUp,
    /** Resolves when the seat is given up, or soon after if the table never says so. */
    leaveTable: () =>
      new Promise<void>(done => {
        standUp(done);
        setTimeout(done, 3000);
      }),
  };
}
