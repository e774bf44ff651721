import { need } from '../base/dom.ts';
import { goHome } from '../base/leave.ts';
import { toast } from '../base/toast.ts';
import { ask } from '../tables/question.ts';

interface Options {
  seated(): boolean;
  leave(): Promise<{ ok: boolean; left?: boolean; error?: string }>;
  /** Said to a player who has to wait for the running round. */
  later: string;
  /** What happens to the bets of the running round. */
  warning: string;
  showTables(): void;
}

const HOME_MS = 9000;

/** Standing up, and the way back to the menu, which first gives the seat free. */
export function leaving({ seated, leave, later, warning, showTables }: Options) {
  let after: (() => void) | undefined;

  const home = (): void => {
    if (!seated()) return goHome();
    ask('ÎNAPOI ÎN MENIU?', warning, [
      ['RĂMÂN', 'ghost'],
      [
        'DA',
        'gold',
        () => {
          after = goHome;
          void leave();
          setTimeout(goHome, HOME_MS);
        },
      ],
    ]);
  };
  need('btnHome').addEventListener('click', home);
  need('btnLeave').addEventListener('click', async () => {
    const reply = await leave();
    if (!reply.ok) toast(reply.error || 'Eroare', 2200);
    else if (reply.left === false) toast(later, 2200);
  });

  return {
    home,
    /** The table has let the player go. */
    left(): void {
      const next = after;
      after = undefined;
      if (next) next();
      else setTimeout(showTables, 600);
    },
  };
}
