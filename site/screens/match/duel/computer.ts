import type { AnyGame } from '../../../../logic/match/game.ts';
import type { Ui } from '../types.ts';

/** Seats the player at an empty table, where a computer player joins after a few seconds. */
export async function playComputer<G extends AnyGame>(ui: Ui<G>, allTaken: string): Promise<void> {
  const { S } = ui;
  const seated = S !== null && S.me >= 0;
  if (seated && S.phase === 'playing') return ui.toast('Ești deja într-o partidă.', 2400);
  const people = S?.seats.filter(seat => seat && !seat.bot).length;
  if (seated && people === 1)
    return ui.toast('Calculatorul intră la masă în câteva secunde.', 2600);

  const reply = await ui.lobby();
  if (!reply.ok) return ui.toast(reply.error || 'Nu mă pot conecta la server.', 3000);
  const free = reply.tables
    .filter(({ running, players, phase }) => !running && players === 0 && phase !== 'result')
    .sort((a, b) => a.stake - b.stake);
  const table = free.find(({ stake }) => stake === S?.stake) ?? free[0];
  if (!table) return ui.toast(allTaken, 3200);
  if (!(await ui.leaveTable())) return;
  ui.toast(
    `Joci cu calculatorul la miza de ${ui.fmt(table.stake)}: începe în câteva secunde.`,
    3000,
  );
  await ui.goTable(table.id);
}
