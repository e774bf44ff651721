import { BALLS, BONUS_MULTIPLIERS, MODES } from '../../../logic/pinball/rules.ts';
import type { Reply } from '../../../logic/portal/calls.ts';
import { el, need } from '../../base/dom.ts';
import { setInRound } from '../../base/round.ts';
import { device } from '../../base/storage.ts';
import { fmt, setText } from '../../base/text.ts';
import { VeskProfile } from '../../player/profile.ts';
import { vibrates } from './effects.ts';
import { page, running, table } from './state.ts';

const STAKE = 'vq_pinball_stake';

type Standings = Omit<Reply<'POST /api/pinball/end'>, 'best'>;

const stored = Number(device.read(STAKE));
if (stored > 0) page.stake = stored;

export const credit = (): void => setText(need('credit'), fmt(VeskProfile.get().credit));

/**
 * The score may change in every frame. Changing its text node is cheaper than replacing the node.
 */
const digits = need('score').firstChild as Text;
export function showScore(): void {
  const text = fmt(table.S?.score);
  if (digits.data !== text) digits.data = text;
}

/** Updates all panels around the pinball table. */
export function showPanels(): void {
  const { S } = table;
  const on = running();
  setInRound(on);
  const ball = on && S ? Math.min(S.ball, S.balls) : 0;
  const extra = on && S?.extra ? ` +${S.extra}` : '';
  setText(need('balls'), ball ? `${ball} / ${S!.balls}${extra}` : `${BALLS}`);
  [...need('ballIcons').children].forEach((icon, i) => {
    icon.classList.toggle('gone', i < ball - 1);
  });
  setText(need('mult'), `×${BONUS_MULTIPLIERS[S?.mult ?? 0]}`);

  const done = S?.done.size ?? 0;
  setText(need('mCount'), `${done} / ${MODES.length}`);
  need('missions').style.setProperty('--at', `${(100 * done) / MODES.length}%`);
  for (const { id } of MODES) need(`m-${id}`).classList.toggle('done', S?.done.has(id) === true);

  setText(need('best'), fmt(page.best));
  credit();
  showScore();
  showStakes();
  need<HTMLButtonElement>('btnPlay').disabled = on || page.busy || !page.open;
  need('btnLaunch').hidden = S?.phase !== 'plunger';
  setText(need('btnHap'), vibrates() ? 'VIBRAȚII: PORNITE' : 'VIBRAȚII: OPRITE');
  const stage = need('stage');
  stage.classList.toggle('playing', on);
  stage.classList.toggle('plunger', S?.phase === 'plunger');
}

function showStakes(): void {
  const rack = need('stakes');
  const { S } = table;
  if (rack.dataset.offered !== page.stakes.join()) {
    rack.dataset.offered = page.stakes.join();
    rack.replaceChildren(...page.stakes.map(stakeChip));
  }
  page.stakes.forEach((stake, i) => {
    rack.children[i].setAttribute('aria-checked', String(stake === page.stake));
  });
  const note =
    running() && S
      ? `Miza jocului: ${fmt(S.stake)} · scorul intră la record`
      : `Miza: ${fmt(page.stake)} credite pentru ${BALLS} bile`;
  setText(need('stakeNote'), note);
}

const stakeChip = (stake: number): HTMLElement =>
  el(
    'button',
    {
      type: 'button',
      role: 'radio',
      class: 'chip',
      onclick() {
        if (running()) return;
        page.stake = stake;
        device.write(STAKE, String(stake));
        showPanels();
      },
    },
    fmt(stake),
  );

const row = (rank: number, name: string, score: number, me: boolean, own = false): HTMLElement =>
  el(
    'li',
    { class: me && 'me' },
    el('i', {}, rank),
    el('span', { 'data-noi18n': !own }, name),
    el('b', {}, fmt(score)),
  );

export const showRankingNote = (text: string): void =>
  need('board').replaceChildren(el('li', { class: 'note' }, text));

/** Shows this week's ranking. The player's own row is appended if it is not among the top ranks. */
export function showRanking({ top, me }: Standings): void {
  if (top.length === 0) return showRankingNote('Încă nu a jucat nimeni săptămâna asta.');
  const rows = top.map(each => row(each.rank, each.name, each.score, each.me));
  if (me && !top.some(each => each.me)) rows.push(row(me.rank, 'Tu', me.score, true, true));
  need('board').replaceChildren(...rows);
}
