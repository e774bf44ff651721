/*
 * Draws one desk per seat and lets earned points rise from it. `show` keeps the desks between
 * states and only updates their contents, so that a rising sign isn't cut off by the next redraw.
 * `showGains` adds its signs to those same desks a moment later.
 */
import { el, need } from '../../base/dom.ts';
import { fitLine } from '../../base/fit.ts';
import { initial, setText } from '../../base/text.ts';
import type { ArenaState } from './types.ts';

const GAIN_DELAY_MS = 60;

/**
 * Builds both the player's name and the text for a free seat; `show` hides one of them. The parts
 * are returned so that updates needn't search the page.
 */
function desk(seat: number) {
  const medal = el('i', { class: 'face', 'data-noi18n': true });
  const name = fitLine(el('b', { class: 'name', 'data-noi18n': true }));
  const nobody = el('b', { class: 'name' }, 'Loc liber');
  const score = el('span', { class: 'score number' });
  const tag = el('span', { class: 'tag' });
  const root = el('div', { 'data-colour': seat % 6 }, medal, name, nobody, score, tag);
  return { root, medal, name, nobody, score, tag };
}

/** Returns the text of a player's tag and its CSS class. */
function status({ game, me }: ArenaState, seat: number): [text: string, look: string] {
  // Undefined until choices are known, and negative for a player who didn't answer in time.
  const choice = game?.choices?.[seat];
  // While the question is open, the tag tells that somebody has answered, but not what.
  if (game?.stage === 'q' && game.answered[seat]) return ['A RĂSPUNS', 'good'];
  if (game && choice !== undefined) {
    const gained = game.gained?.[seat] ?? 0;
    if (gained > 0) return [`CORECT +${gained}`, 'good'];
    return [choice < 0 ? 'FĂRĂ RĂSPUNS' : 'GREȘIT', 'bad'];
  }
  return [seat === me ? 'TU' : 'JUCĂTOR', ''];
}

/** Shows a desk for each seat, with the player's name and score. */
export function contestants() {
  const host = need('pls');
  let desks: ReturnType<typeof desk>[] = [];

  return {
    show(S: ArenaState): void {
      const { seats, game, me } = S;
      // Only another number of seats needs new desks, and the first call always builds them unless
      // there are no seats.
      if (desks.length !== seats.length) {
        desks = seats.map((_, seat) => desk(seat));
        host.replaceChildren(...desks.map(({ root }) => root));
      }
      // The 0 covers a table without a game. With scores 0, 150 and 150 the best is 150 and both
      // players lead; while all have 0, nobody does.
      const best = Math.max(0, ...(game?.score ?? []));
      for (const [seat, { root, medal, name, nobody, score, tag }] of desks.entries()) {
        const player = seats[seat];
        const points = game?.score[seat] ?? 0;
        const [text, look] = status(S, seat);
        // Clicking an element with the class `pl` opens the player's profile, so empty seats don't
        // get it.
        root.className = player ? 'pl' : 'empty';
        // Setting `className` above has removed these two classes, so they have to come after it.
        root.classList.toggle('me', seat === me);
        root.classList.toggle('leads', best > 0 && points === best);
        if (player) root.dataset.seat = String(seat);
        else delete root.dataset.seat;
        name.hidden = !player;
        nobody.hidden = Boolean(player);
        tag.hidden = !player;
        tag.className = `tag ${look}`;
        setText(medal, player ? initial(player.name) : '');
        setText(name, player?.name ?? '');
        setText(score, points);
        setText(tag, text);
      }
    },
    /** Shows the points that players earned with this question, rising from their desks. */
    showGains(gained: number[], { seats }: ArenaState): void {
      // The desks are looked up when the timer runs, not now. A caller can therefore ask for gains
      // first and draw the desks right after.
      setTimeout(() => {
        for (const [seat, points] of gained.entries()) {
          if (points <= 0 || !seats[seat]) continue;
          const sign = el('span', { class: 'gain' }, `+${points}`);
          // Each sign removes itself, otherwise they would pile up on the desk from question to
          // question.
          sign.addEventListener('animationend', () => sign.remove());
          desks[seat]?.root.append(sign);
        }
      }, GAIN_DELAY_MS);
    },
  };
}
