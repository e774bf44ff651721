/*
 * Turns clicks and number keys into an answer, and draws the buttons from the table's state. Keys
 * are passed on as clicks, so both go through the same check that the question has been visible
 * long enough. `show` redraws everything from the state, and so also undoes an early `markChoice`
 * when the answer wasn't accepted.
 */
import { el, isTyping, need } from '../../base/dom.ts';
import { followAction } from '../../base/noticed.ts';
import { rovingFocus } from '../../base/roving-focus.ts';
import { initial, setText } from '../../base/text.ts';
import type { ArenaState } from './types.ts';

/**
 * In characters; longer answers get the class `long`.
 */
const LONG = 30;

/** Controls the four answer buttons and the message below them. */
export function answerPlates(choose: (choice: number) => void) {
  const host = need('opts');
  const line = need('bMsg');
  const buttons = [...host.querySelectorAll('button')];
  // Each question appears by itself. A press right after that isn't an answer, because nobody can
  // have read the question yet.
  const question = followAction();
  for (const [i, button] of buttons.entries())
    button.addEventListener('click', event => question.isNoticed(event.timeStamp) && choose(i));
  const enterAt = rovingFocus(host);
  // Key 2 clicks the button at index 1. Other keys, such as "x" or "9", find no button, and a
  // disabled button ignores the click.
  document.addEventListener('keydown', ({ key, altKey, ctrlKey, metaKey }) => {
    if (altKey || ctrlKey || metaKey || isTyping() || host.closest('[inert]')) return;
    buttons[Number(key) - 1]?.click();
  });

  return {
    /** Marks the chosen answer at once, without waiting for the server's reply. */
    markChoice(choice: number): void {
      host.classList.add('dim');
      for (const [i, button] of buttons.entries()) {
        button.disabled = true;
        button.classList.toggle('mine', i === choice);
      }
    },
    show(S: ArenaState, sending: boolean): void {
      const { game, phase, me, seats } = S;
      const playing = phase === 'playing' && Boolean(game?.q);
      const open = playing && game?.stage === 'q';
      // `ok` is negative while the right answer isn't known, so nothing is marked before that.
      const revealed = Boolean(game && game.ok >= 0 && game.stage !== 'q');
      const mine = game?.mine ?? -1;
      host.classList.toggle('dim', open && (mine >= 0 || me < 0));
      host.classList.toggle('open', open);
      // The key is "false" while no answer is possible and the index, such as "3", while the
      // question is open. Drawing the same question again keeps the key, so it doesn't start the
      // wait again.
      question.changeTo(String(open && game?.idx));
      // Read before the loop changes it, to notice below that the buttons have just been enabled.
      const closed = buttons[0].disabled;
      for (const [i, button] of buttons.entries()) {
        const [, text, who] = button.children;
        const answer = (playing && game?.q?.opts[i]) || '';
        setText(text, answer);
        // Array.from counts code points, so a character outside the basic plane counts once.
        text.classList.toggle('long', Array.from(answer).length > LONG);
        button.style.visibility = playing ? '' : 'hidden';
        // Watchers have a negative `me`, and a `mine` of 0 or more means that the player has
        // already answered.
        button.disabled = !open || me < 0 || mine >= 0 || sending;
        button.classList.toggle('mine', mine === i);
        button.classList.toggle('right', revealed && game?.ok === i);
        button.classList.toggle('wrong', revealed && mine === i && game?.ok !== i);
        // Discs of the players who chose this answer. They stay away until the reveal, so that
        // nobody can copy from the others.
        const choosers = seats.flatMap((player, seat) => {
          if (!revealed || !player || game?.choices?.[seat] !== i) return [];
          const disc = { 'data-colour': seat % 6, title: player.name };
          return el('i', disc, initial(player.name));
        });
        who.replaceChildren(...choosers);
      }
      // Only on the change from disabled to enabled; otherwise each redraw would move the player
      // back to the first answer.
      if (closed && !buttons[0].disabled) enterAt(buttons[0]);
      const [words, look] = playing ? message(S, revealed) : ['', ''];
      setText(line, words);
      line.className = look;
    },
  };
}

function message({ game, me }: ArenaState, revealed: boolean): [text: string, look: string] {
  if (!game) return ['', ''];
  const seated = me >= 0;
  if (game.stage === 'q') {
    if (!seated) return ['Privești partida', ''];
    const waits = 'Ai răspuns! Așteaptă ceilalți jucători…';
    return [game.mine >= 0 ? waits : 'Alege răspunsul corect!', ''];
  }
  // Between the question and the reveal the line stays empty.
  if (!revealed) return ['', ''];
  if (!seated) return ['Răspunsul corect e marcat cu verde.', ''];
  const gained = game.gained?.[me] ?? 0;
  if (gained > 0) return [`Corect! +${gained} puncte`, 'good'];
  if (game.mine < 0) return ['N-ai răspuns la timp.', 'bad'];
  return ['Greșit! Răspunsul corect e marcat cu verde.', 'bad'];
}
