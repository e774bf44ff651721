import { byId, el, need } from '../../base/dom.ts';
import { fitLines } from '../../base/fit.ts';
import { coverWhileShown } from '../../base/inert.ts';
import { scope } from '../../base/scope.ts';
import { showMore } from '../../base/scroll-fade.ts';
import { setText } from '../../base/text.ts';
import { VeskProfile } from '../../player/profile.ts';
import { showCredit } from '../tables/credit.ts';
import { loadFriends } from './friends.ts';
import { hideResult } from './result.ts';
import { tableCard } from './table-card.ts';
import type { MatchNet, TableLine, TableList } from './types.ts';

interface ListOptions {
  title: string;
  net: Pick<MatchNet, 'lobby' | 'on'>;
  lobbyLine?(line: TableLine): string;
  /** Whether there is a table to go back to. */
  atTable(): boolean;
  /** The player chose a table. */
  go(id: string): void;
}

const REMOTE =
  'Mesele se înmulțesc când sunt ocupate. Dacă o partidă e în desfășurare, privești și intri automat la următoarea; prietenii celor de la masă au prioritate. ★ = prieten.';
const DEMO = 'Mod demo: joci pe acest dispozitiv. ★ = prieten.';

/** The overlay that lists the game's tables. */
export function tableList({ title, net, lobbyLine, atTable, go }: ListOptions) {
  const overlay = need('lobby');
  // The top bar stays free above the list.
  coverWhileShown(overlay, '.topbar');
  showMore(need('tables'));
  let held: TableList | undefined;
  /** The player has seen the list, or why there is none. */
  let told = false;

  /** Phones have room only for what went wrong. */
  const write = (note: string, refusal = false) => {
    setText(need('lnote'), note);
    need('lnote').classList.toggle('refusal', refusal);
  };

  const draw = () => {
    if (!held) return;
    const list = held;
    const note = el('p', { class: 'off' }, `${title} este temporar indisponibil.`);
    const cards = () =>
      list.tables.map((line, k) => tableCard(line, k, { list, extra: lobbyLine?.(line), go }));
    need('tables').replaceChildren(...(list.enabled === false ? [note] : cards()));
    write(VeskProfile.mode === 'remote' ? REMOTE : DEMO);
    void fitLines(overlay.querySelectorAll<HTMLElement>('.tcard > .title'));
  };

  const ask = async () => {
    const [reply] = await Promise.all([net.lobby(), loadFriends()]);
    return reply;
  };

  /** `known`: the list as it has just been read. */
  const show = async (known?: Awaited<ReturnType<typeof ask>>) => {
    const reply = known ?? (await ask());
    told = true;
    hideResult();
    if (!reply.ok) {
      write(reply.error || 'Nu mă pot conecta la server.', true);
      overlay.hidden = false;
      return;
    }
    keep(reply);
    draw();
    need('lobbyClose').hidden = !atTable();
    overlay.hidden = false;
    const ad = byId('adLobby');
    if (ad) scope.VeskAds?.banner(ad);
  };

  const keep = (list: TableList) => {
    held = list;
    if (list.credit === undefined) return;
    VeskProfile.get().credit = list.credit;
    showCredit();
  };

  // What an open list says is from before the line was lost.
  net.on('online', async online => {
    if (!online || !told) return;
    const reply = await ask();
    if (!reply.ok || overlay.hidden) return;
    keep(reply);
    draw();
  });
  net.on('lobby', ({ tables }) => {
    if (!held) return;
    held = { ...held, tables };
    if (!overlay.hidden) draw();
  });

  return {
    ask,
    show,
    keep,
    hide() {
      overlay.hidden = true;
    },
    seatedAt: () => held?.seatedAt ?? null,
  };
}
