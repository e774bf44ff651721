import '../../shell/topbar.css';
import '../../base/dome.css';
import '../../casino/casino.css';
import './roulette.css';
import type { RouletteLine, RouletteView } from '../../../logic/casino/roulette.ts';
import { total } from '../../../logic/casino/table.ts';
import { VeskProfile } from '../../account/profile.ts';
import { el, need } from '../../base/dom.ts';
import { gameHref } from '../../base/place.ts';
import { scope } from '../../base/scope.ts';
import { loadSounds, playSound, tableSound } from '../../base/sound.ts';
import { fmt, setText } from '../../base/text.ts';
import { toast } from '../../base/toast.ts';
import { leaving } from '../../casino/leaving.ts';
import { casinoList } from '../../casino/list.ts';
import type { CasinoNet, Shown } from '../../casino/net.ts';
import { showPeople, showWinners } from '../../casino/people.ts';
import { type Phase, phaseBar } from '../../casino/phase.ts';
import { chipRack } from '../../casino/rack.ts';
import { BetSlip } from '../../casino/slip.ts';
import { rulesWindow, soundButton } from '../../house/buttons.ts';
import { joinChat } from '../../tables/chat.ts';
import { bettingBoard } from './board.ts';
import { announcedBets } from './calls.ts';
import { rules } from './rules.ts';
import { rouletteNet } from './tables.ts';
import { COLOUR_NAMES, rouletteWheel } from './wheel.ts';

type View = Shown<RouletteView>;

const [CLOSED, NO_MORE, CHEER, ROLL] = ['closed', 'nomorebets', 'iuhu', 'roll'].map(
  name => `games/roulette/assets/snd/${name}.mp3`,
);

const prof = VeskProfile.get();
const button = (id: string) => need<HTMLButtonElement>(id);
const people = (n: number): string => `${n} ${n === 1 ? 'jucător' : 'jucători'}`;
const named = (n: number): string => `${rules.label(n)} ${COLOUR_NAMES[rules.color(n)]}`;

function start(net: CasinoNet<RouletteView, RouletteLine>): void {
  let V: View | undefined;
  /** On the page's own clock. */
  let phaseEnds = 0;
  let betsClose = 0;
  /** What the player had on the table when its bets closed. */
  let stake = 0;
  let asking = false;
  /** The round whose ball the wheel shows. */
  let ballOf = -1;

  const slip = new BetSlip({
    send: bets => net.bets(bets),
    refused(error) {
      toast(error || 'Eroare', 2200);
      slip.take(V?.myBets ?? {});
      refresh();
    },
    changed: refresh,
  });
  const onTable = (): number => total(V?.myBets ?? {});
  const affords = (more: number): boolean => slip.total + more - onTable() <= prof.credit;
  const refusal = (): string | undefined => {
    if (!V?.you) return 'Intră la masă ca să pariezi';
    return V.betsOpen ? undefined : 'Nu se mai pariază. Așteaptă runda următoare.';
  };

  const board = bettingBoard({ place, takeBack });
  const rack = chipRack(refresh);
  const calls = announcedBets({
    refusal,
    chip: () => rack.chosen,
    maxBet: () => V?.maxBet ?? 0,
    total: () => slip.total,
    affords,
    place(bets) {
      tableSound('chip');
      slip.add(bets);
      board.flash(bets.map(([key]) => key));
    },
    light: board.light,
  });
  const wheel = rouletteWheel({
    rules,
    betting: () => V?.phase === 'betting',
    landed(n) {
      wheel.showResult(n);
      board.win(n);
    },
  });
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
    note: () => {
      if (VeskProfile.mode !== 'remote') return 'Mod demo: joci singur, pe acest dispozitiv.';
      const numbers =
        rules.variant === 'us'
          ? 'Ruletă americană: 38 de numere (0, 00 și 1–36).'
          : 'Ruletă europeană: 37 de numere (0–36).';
      return `${numbers} Toți jucătorii pariază pe aceeași roată.`;
    },
    mine: line => (line.variant ?? 'eu') === rules.variant,
    last: line =>
      line.last.length > 0
        ? el('div', { class: 'last' }, ...line.last.map(disc))
        : el('p', { class: 'last' }, 'roata așteaptă jucători'),
    atTable: () => V !== undefined,
    choose: (id, seatedAt) => void (seatedAt ? watch(seatedAt) : sitAt(id)),
    home: way.home,
  });

  function place(key: string): void {
    const no = refusal();
    if (no || !V) return toast(no ?? '', 2200);
    const room = V.maxBet - slip.total;
    const chip = Math.min(rack.chosen, room);
    if (chip <= 0) return toast(`Pariul maxim pe rundă este ${fmt(V.maxBet)}`, 2200);
    if (!affords(chip)) return toast('Credit insuficient', 2200);
    tableSound('chip');
    slip.add([[key, chip]]);
    board.flash([key]);
  }

  function takeBack(key: string): void {
    if (V?.you && V.betsOpen && slip.bets[key]) slip.remove(key);
  }

  function refresh(): void {
    const open = V?.you === true && V.betsOpen;
    const sum = slip.total;
    // The chips of a finished round stay until the next one.
    if (V?.phase !== 'result') board.show(slip.bets);
    rack.enable(open);
    calls.refresh();
    const spin = button('btnSpin');
    spin.hidden = !V?.you;
    spin.disabled = !open || V?.phase !== 'betting' || sum === 0 || V.myReady || asking;
    spin.classList.toggle('waiting', V?.phase === 'betting' && V.myReady);
    button('bUndo').disabled = !open || !slip.canUndo;
    button('bClear').disabled = !open || sum === 0;
    const doubled = 2 * sum;
    button('bDouble').disabled =
      !open || sum === 0 || doubled > (V?.maxBet ?? 0) || doubled - onTable() > prof.credit;
    button('bRepeat').disabled = !open || sum > 0 || !V?.myLast;
    setText(need('myTotal'), fmt(V?.betsOpen ? sum : onTable() || stake));
    setText(need('myWin'), fmt(V?.myWon ?? 0));
    need('seatCtl').hidden = !V?.you;
  }

  async function spin(): Promise<void> {
    if (asking || !V?.you || V.phase !== 'betting' || slip.total === 0) return;
    asking = true;
    refresh();
    tableSound('chip');
    await slip.flush();
    const reply = await net.spin();
    asking = false;
    refresh();
    if (!reply.ok) return toast(reply.error || 'Eroare', 2200);
    if (reply.waiting === 1) toast('Roata pornește când apasă SPIN și celălalt jucător', 3000);
    else if (reply.waiting > 1)
      toast(`Roata pornește când apasă SPIN și ceilalți ${reply.waiting} jucători`, 3000);
  }

  /** A new betting time: nothing of the last round stays. */
  function openRound(): void {
    slip.take({});
    board.win();
    board.show({});
    wheel.hideResult();
    need('winners').hidden = true;
    stake = 0;
  }

  function startBall(round: number, ran = 0): void {
    if (ballOf === round && wheel.started()) return;
    ballOf = round;
    wheel.start(ran);
  }

  function onState(state: View): void {
    const before = V?.phase;
    const another = V?.id !== state.id;
    V = state;
    scope.VeskCurrentTable = state.id;
    if (another) rack.build(state.minBet, state.maxBet);
    setText(need('tName'), state.name.toLocaleUpperCase('ro'));
    const limits = `${fmt(state.minBet)} – ${fmt(state.maxBet)}`;
    setText(need('tLimits'), `Pariu pe rundă ${limits} · ${people(state.players.length)}`);
    phaseEnds = performance.now() + state.timeLeft;
    betsClose = performance.now() + state.closeLeft;
    need('hist').replaceChildren(...state.history.map(disc));

    if (state.phase === 'betting' && before !== 'betting') openRound();
    if (state.betsOpen) slip.sync(state.myBets);
    else slip.take(state.myBets);
    for (const event of state.ev) onEvent(event, state);
    catchUp(state);
    showPeople(state.players, state.phase === 'result');
    refresh();
  }

  function onEvent(event: View['ev'][number], state: View): void {
    if (event.t === 'spin') {
      startBall(state.round);
      if (state.you && state.betsOpen)
        toast('Bila s-a pornit · mai poți paria câteva secunde', 2200);
    } else if (event.t === 'nomore') {
      stake = total(state.myBets);
      playSound(CLOSED);
      playSound(NO_MORE);
      if (state.result) wheel.aim(state.result.n);
    } else if (event.t === 'result') settle(state);
    else if (event.t === 'betting' && state.you) tableSound('turn');
  }

  /** The player came in the middle of a round. */
  function catchUp({ phase, round, timeLeft, spinMs, result: drawn, ev }: View): void {
    if (phase === 'spinning') {
      startBall(round, Math.max(0, spinMs - timeLeft));
      if (drawn) wheel.aim(drawn.n);
    } else if (phase === 'result' && drawn && !ev.some(({ t }) => t === 'result')) {
      if (ballOf !== round) {
        ballOf = round;
        wheel.lay(drawn.n);
      }
    }
  }

  function settle({ result: drawn, myWon, winners }: View): void {
    if (!drawn) return;
    const { n } = drawn;
    board.sweep(n);
    const lost = stake;
    setTimeout(
      () => {
        if (myWon > 0) {
          tableSound('win');
          playSound(CHEER);
          toast(`${named(n)} · ai câștigat ${fmt(myWon)}!`, 3500);
        } else if (lost > 0) toast(`${named(n)} · ai pierdut ${fmt(lost)}`, 3000);
        showWinners(winners);
      },
      wheel.landed() ? 0 : 600,
    );
  }

  function phase(): Phase {
    if (!V || V.phase === 'idle') return { text: 'MASA AȘTEAPTĂ JUCĂTORI' };
    const now = performance.now();
    if (V.phase === 'betting') {
      const text = V.you ? 'PARIAZĂ' : 'RUNDA ÎNCEPE · INTRĂ LA MASĂ';
      return { text, left: Math.max(0, phaseEnds - now), of: V.betMs };
    }
    if (V.phase === 'result' && V.result)
      return { text: `A IEȘIT ${named(V.result.n)}`, look: 'closed' };
    if (!V.betsOpen) return { text: 'NU SE MAI PARIAZĂ', look: 'closed' };
    const text = V.you ? 'ULTIMELE PARIURI' : 'BILA SE ÎNVÂRTE';
    return { text, left: Math.max(0, betsClose - now), of: V.lateMs || 4000, look: 'late' };
  }

  async function watch(id: string): Promise<void> {
    const reply = await net.watch(id);
    if (!reply.ok) return toast(reply.error || 'Eroare', 2200);
    list.hide();
    onState(reply.state);
  }

  async function sitAt(id: string): Promise<void> {
    const reply = await net.sit(id);
    if (!reply.ok) {
      toast(reply.error || 'Eroare', 2200);
      return;
    }
    list.hide();
    if (reply.state) onState(reply.state);
    toast('Alege jetonul și atinge masa', 2200);
  }

  function wire(): void {
    const click = (id: string, run: () => void) => button(id).addEventListener('click', run);
    click('btnSpin', spin);
    click('bUndo', () => slip.undo());
    click('bClear', () => slip.clear());
    click('bDouble', () => {
      tableSound('chip');
      slip.double();
    });
    click('bRepeat', () => {
      tableSound('chip');
      slip.repeat(V?.myLast ?? {});
    });
    net.on('state', onState);
    net.on('seated', ({ id }) => void watch(id));
    net.on('left', way.left);
    let lost: ReturnType<typeof setTimeout> | undefined;
    net.on('online', online => {
      clearTimeout(lost);
      if (!online) lost = setTimeout(() => toast('Se reconectează…', 4000), 1500);
    });
    VeskProfile.on('profile', showCredit);
    joinChat({ stage: need('stage'), net, bubbleAt: () => undefined });
  }

  function showCredit(): void {
    setText(need('credit'), fmt(prof.credit));
    refresh();
  }

  async function arrive(): Promise<void> {
    const reply = await net.lobby();
    const seatedAt = reply.ok ? reply.seatedAt : null;
    if (reply.ok) {
      list.keep(reply);
      const held = reply.tables.find(({ id }) => id === seatedAt);
      if (held && held.variant !== rules.variant) {
        const other = held.variant === 'us' ? 'roulette_us' : 'roulette';
        location.replace(gameHref(other) + location.search);
        return;
      }
    }
    const asked = new URLSearchParams(location.search).get('table');
    if (seatedAt !== null) await watch(seatedAt);
    else if (asked) await sitAt(asked);
    if (!V) await list.show();
  }

  wire();
  showCredit();
  phaseBar(phase);
  void arrive();
}

const disc = (n: number): HTMLElement =>
  el('i', { class: `disc ${rules.color(n)}` }, rules.label(n));

VeskProfile.ready().then(() => {
  loadSounds([CLOSED, NO_MORE, CHEER, ROLL]);
  soundButton();
  rulesWindow();
  start(rouletteNet());
});
