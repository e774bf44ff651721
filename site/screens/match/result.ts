import { need } from '../../base/dom.ts';
import { followAction, REACTION_MS } from '../../base/noticed.ts';
import { displayName, fmt, setText } from '../../base/text.ts';
import { VeskProfile } from '../../player/profile.ts';
import type { AnyState } from './types.ts';

/**
 * Replaces the reason `marte` (gammon) in tournaments, whose matches have no stake to pay double.
 */
const UNPAID_GAMMON = 'marte-turneu';

const REASONS: Record<string, string> = {
  forfeit: 'Adversarul a părăsit masa.',
  marte: 'MARTE! Adversarul n-a scos nicio piesă: se plătește dublu.',
  [UNPAID_GAMMON]: 'MARTE! Adversarul n-a scos nicio piesă.',
};

/** Reasons that mention the opponent, reworded for the player who lost. */
const TO_LOSER: Record<string, string> = {
  marte: 'MARTE! N-ai scos nicio piesă: se plătește dublu.',
  [UNPAID_GAMMON]: 'MARTE! N-ai scos nicio piesă.',
  'adversarul a rămas cu 2 piese': 'Ți-au rămas 2 piese.',
  'adversarul nu mai poate muta': 'Nu mai poți muta.',
  'a scufundat toată flota adversarului': 'Ți-a scufundat toată flota.',
  'a doborât toate cele 3 avioane ale adversarului': 'Ți-a doborât toate cele 3 avioane.',
};

const LONG_TITLE = 30;

const sentence = (reason: string): string =>
  REASONS[reason] ?? (reason && `${reason[0].toUpperCase()}${reason.slice(1)}.`);

/**
 * Returns the texts of the result from this viewer's perspective, or undefined if there is no
 * result yet.
 */
export function resultTexts({ result, me, stake }: AnyState) {
  if (!result) return undefined;
  const { draw, winner, winners = [winner], prize, share, mult = 1 } = result;
  const reason = result.reason === 'marte' && stake === 0 ? UNPAID_GAMMON : result.reason;
  const name = result.name.split(' & ').map(displayName).join(' & ');
  const goesOn = result.through?.includes(me) ?? false;
  const team = winners.length > 1;
  const mine = !draw && winners.includes(me);
  const facts = { happy: mine || draw || goesOn, draw, reason: sentence(reason) };
  const others = `potul de ${fmt(prize)} credite a mers la ${name}`;

  // Tournament tables have no stake, so the result says who advances instead of an amount.
  if (goesOn) {
    const how = mine ? 'Ai câștigat masa' : `${name} a câștigat masa, dar treci și tu mai departe`;
    return { ...facts, title: 'TE-AI CALIFICAT!', reason: `${how}.`, amount: '', note: '' };
  }
  if (draw) {
    const amount = me >= 0 ? '±0' : fmt(prize);
    return { ...facts, title: 'EGALITATE', amount, note: 'fiecare își primește miza înapoi' };
  }
  if (mine) {
    const shared = ` (potul de ${fmt(prize)} împărțit în echipă)`;
    return {
      ...facts,
      title: team ? 'AȚI CÂȘTIGAT!' : 'AI CÂȘTIGAT!',
      amount: `+${fmt(share ?? prize)}`,
      note: `credite câștigate${team ? shared : ''}`,
    };
  }
  return {
    ...facts,
    reason: (me >= 0 && TO_LOSER[reason]) || facts.reason,
    title: `${name.toLocaleUpperCase('ro')} ${team ? 'AU' : 'A'} CÂȘTIGAT`,
    amount: me >= 0 ? `−${fmt(stake * mult)}` : fmt(prize),
    note: others,
  };
}

/** Delay of a result that arrives together with the last move, so that the player sees the move. */
const SUDDEN_MS = 1200;

const buttons = followAction();
/**
 * Whether a press can be meant for the result's buttons. The window opens over the board by itself,
 * and a press right after that was meant for the board.
 */
export const isResultNoticed = buttons.isNoticed;

/**
 * Opens the result window. If the result arrives together with the last move (`sudden`), the window
 * opens with a delay. Returns true if the player won, drew or advances in a tournament.
 */
export function showResult(S: AnyState, sudden: boolean): boolean {
  const texts = resultTexts(S);
  if (!texts) return false;
  const { happy } = texts;
  need('result').hidden = false;
  need('result').classList.toggle('won', happy && !texts.draw);
  need('result').classList.toggle('sudden', sudden);
  const delay = sudden ? SUDDEN_MS : 0;
  need('result').style.setProperty('--late', `${delay}ms`);
  buttons.pause(delay + REACTION_MS);
  // Long titles, such as the names of two winners, get a smaller font, so that the buttons still
  // fit on phones.
  need('result').classList.toggle('long', texts.title.length > LONG_TITLE);
  // At tournament tables, amounts and buttons are hidden: there is no stake, and the players
  // continue in the tournament's lobby.
  need('result').classList.toggle('free', S.stake === 0);
  // Only players who keep their seat and can pay the stake join the next match automatically.
  const last = S.leaves || VeskProfile.get().credit < S.stake;
  need('result').classList.toggle('last', S.me >= 0 && last);
  need('rPrize').classList.toggle('lost', !happy && S.me >= 0);
  setText(need('rTitle'), texts.title);
  setText(need('rText'), texts.reason);
  setText(need('rPrize'), texts.amount);
  setText(need('rSub'), texts.note);
  return happy;
}

export const hideResult = (): void => {
  need('result').hidden = true;
};
