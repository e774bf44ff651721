import '../../shell/topbar.css';
import '../../base/dome.css';
import '../../base/game-windows.css';
import '../../casino/casino.css';
import './roulette.css';
import type { RouletteLine } from '../../../logic/casino/roulette.ts';
import { VeskProfile } from '../../account/profile.ts';
import { el, need } from '../../base/dom.ts';
import { gameHref } from '../../base/place.ts';
import { scope } from '../../base/scope.ts';
import { loadSounds } from '../../base/sound.ts';
import { fmt, setText } from '../../base/text.ts';
import { toast } from '../../base/toast.ts';
import { leaving } from '../../casino/leaving.ts';
import { casinoList } from '../../casino/list.ts';
import { showPeople } from '../../casino/people.ts';
import { phaseBar } from '../../casino/phase.ts';
import { rulesWindow, soundButton } from '../../house/buttons.ts';
import { joinChat } from '../../tables/chat.ts';
import { betting } from './betting.ts';
import { roundOf, SOUNDS } from './round.ts';
import { rules } from './rules.ts';
import { type Net, rouletteNet, type View } from './tables.ts';

const TOAST_MS = 2200;

const disc = (n: number): HTMLElement =>
  el('i', { class: `disc ${rules.color(n)}` }, rules.label(n));

function note(): string {
  if (VeskProfile.mode !== 'remote') return 'Mod demo: joci singur, pe acest dispozitiv.';
  return rules.variant === 'us'
    ? 'Ruletă americană: 38 de numere (0, 00 și 1–36). Toți jucătorii pariază pe aceeași roată.'
    : 'Ruletă europeană: 37 de numere (0–36). Toți jucătorii pariază pe aceeași roată.';
}

function start(net: Net): void {
  let V: View | undefined;
  const bets = betting(net);
  const round = roundOf(bets);
  const way = leaving({
    seated: () => V?.you === true,
    leave: () => net.leave(),
    later: 'Pleci după ce se oprește roata',
    warning: 'Pleci de la masă. Pariurile din runda care se învârte se plătesc normal în cont.',
    showTables: () => void list.show(),
  });
  const list = casinoList<RouletteLine>({
    net,
    closed: 'Ruleta este temporar indisponibilă.',
    note,
    mine: line => (line.variant ?? 'eu') === rules.variant,
    last: ({ last }) =>
      last.length > 0
        ? el('div', { class: 'last' }, ...last.map(disc))
        : el('p', { class: 'last' }, 'roata așteaptă jucători'),
    atTable: () => V !== undefined,
    choose: (id, seatedAt) => void (seatedAt ? watch(seatedAt) : sitAt(id)),
    home: way.home,
  });

  function follow(view: View): void {
    V = view;
    scope.VeskCurrentTable = view.id;
    const { minBet, maxBet, players } = view;
    const people = `${players.length} ${players.length === 1 ? 'jucător' : 'jucători'}`;
    const name = scope.VeskI18n?.t(view.name) ?? view.name;
    setText(need('tName'), name.toLocaleUpperCase('ro'));
    setText(need('tLimits'), `Pariu pe rundă ${fmt(minBet)} – ${fmt(maxBet)} · ${people}`);
    need('hist').replaceChildren(...view.history.map(disc));
    round.follow(view);
    showPeople(players, view.phase === 'result');
    need('seatCtl').hidden = !view.you;
    bets.refresh();
  }

  async function watch(id: string): Promise<void> {
    const reply = await net.watch(id);
    if (!reply.ok) return toast(reply.error || 'Eroare', TOAST_MS);
    list.hide();
    follow(reply.state);
  }

  async function sitAt(id: string): Promise<void> {
    const reply = await net.sit(id);
    if (!reply.ok) return toast(reply.error || 'Eroare', TOAST_MS);
    list.hide();
    if (reply.state) follow(reply.state);
    toast('Alege jetonul și atinge masa', TOAST_MS);
  }

  /** To the player's own table, to the one that the address names, or to the list. */
  async function arrive(): Promise<void> {
    const reply = await net.lobby();
    const seatedAt = reply.ok ? reply.seatedAt : null;
    const held = reply.ok && reply.tables.find(({ id }) => id === seatedAt);
    if (held && held.variant !== rules.variant) {
      const other = held.variant === 'us' ? 'roulette_us' : 'roulette';
      location.replace(gameHref(other) + location.search);
      return;
    }
    const asked = new URLSearchParams(location.search).get('table');
    if (seatedAt !== null) await watch(seatedAt);
    else if (asked) await sitAt(asked);
    if (!V) await list.show();
  }

  function showCredit(): void {
    setText(need('credit'), fmt(VeskProfile.get().credit));
    bets.refresh();
  }

  let lost: ReturnType<typeof setTimeout> | undefined;
  let hadSeat = false;
  net.on('online', online => {
    clearTimeout(lost);
    if (online) return;
    hadSeat ||= V?.you === true;
    lost = setTimeout(() => toast('Se reconectează…', 4000), 1500);
  });
  net.on('state', view => {
    follow(view);
    // Whoever lost the seat while the line was down was not told, and could not bet any more.
    if (hadSeat && !view.you) void list.show();
    hadSeat = false;
  });
  net.on('seated', ({ id }) => void watch(id));
  net.on('left', way.left);
  VeskProfile.on('profile', showCredit);
  joinChat({ stage: need('stage'), net, bubbleAt: () => undefined });
  showCredit();
  phaseBar(round.phase);
  void arrive();
}

VeskProfile.ready().then(() => {
  loadSounds(SOUNDS);
  soundButton();
  rulesWindow();
  start(rouletteNet());
});
