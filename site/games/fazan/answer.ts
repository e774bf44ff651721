/*
 * Runs the form for the word of the round: opens it while the player may answer, sends the word
 * and shows the verdict. The returned `show` stores the latest state and handle, which the inner
 * `show` and `submit` then read; before its first call both do nothing.
 */
import { FazanWords } from '../../../logic/party/fazan-cuvinte.ts';
import { isTyping, mayAutofocus, need } from '../../base/dom.ts';
import { restartAnimation } from '../../base/motion.ts';
import type { FazanState, FazanUi } from './types.ts';

/** Controls the form in which the player writes the word. */
export function answerForm() {
  const form = need<HTMLFormElement>('fForm');
  const field = need<HTMLInputElement>('fInput');
  const send = need<HTMLButtonElement>('fSend');
  let S: FazanState | undefined;
  let ui: FazanUi | undefined;

  // Spectators have a negative `me`. A `mine` other than null means that a word was already
  // accepted in this round.
  const mayWrite = ({ game, phase, me }: FazanState): boolean =>
    phase === 'playing' && game?.stage === 'q' && me >= 0 && !game.out[me] && game.mine === null;

  const show = (): void => {
    if (!S || !ui) return;
    const { game } = S;
    const sending = ui.sending();
    const free = mayWrite(S) && !sending;
    const accepted = game?.stage === 'q' && game.mine !== null;
    field.disabled = !free;
    send.disabled = !free;
    field.classList.toggle('accepted', accepted);
    send.classList.toggle('dim', Boolean(game && game.mine !== null));
    // A closed field is emptied, except while a word is being sent, so that a refused word is
    // still there to correct.
    if (accepted) field.value = `✓ ${FazanWords.nice(game.mine, game.cat?.id ?? '')}`;
    else if (!free && !sending && document.activeElement !== field) field.value = '';
    const text = hint(S);
    if (field.dataset.hint !== text) {
      field.dataset.hint = text;
      field.placeholder = text;
    }
    // Doesn't take the focus away from a player who is writing in the chat.
    if (free && !field.value && !isTyping() && mayAutofocus()) field.focus({ preventScroll: true });
  };

  const submit = async (): Promise<void> => {
    if (!S || !ui || ui.sending() || !mayWrite(S)) return;
    const word = field.value.trim();
    if (!word) return ui.toast('Scrie un cuvânt mai întâi.', 1600);
    // `S` can be replaced during the wait below, so the round is noted beforehand.
    const round = S.game?.round;
    // Not awaited yet, so that `show` can lock the form during the wait.
    const answer = ui.act({ type: 'word', word });
    show();
    const reply = await answer;
    // A new round may have begun before the reply arrived; its input field is already empty.
    if (round !== S.game?.round) return;
    ui.play(reply.ok ? 'ok' : 'bad');
    // Must come before the focus below, since a disabled field can't take it.
    show();
    if (reply.ok) return;
    ui.toast(reply.error || 'Cuvântul nu e bun.', 2400);
    restartAnimation(form, 'shake');
    field.focus({ preventScroll: true });
    field.select();
  };
  form.addEventListener('submit', event => {
    // Otherwise the browser would submit the form itself and reload the page.
    event.preventDefault();
    void submit();
  });

  return {
    /** Empties the input field for a new round. */
    clear(): void {
      field.value = '';
    },
    show(state: FazanState, handle: FazanUi): void {
      S = state;
      ui = handle;
      show();
    },
  };
}

/**
 * The order of the checks matters: the end of the match is tested before `out`, so an eliminated
 * player also learns that it is over.
 */
function hint({ game, me }: FazanState): string {
  const seated = me >= 0;
  if (game && !seated) return 'Privești partida';
  if (!game || game.stage === 'intro' || !game.cat)
    return seated ? 'Pregătește-te…' : 'Scrie răspunsul…';
  if (game.winners) return 'Partida s-a terminat';
  if (game.out[me]) return 'Ești fazan: privești până la final';
  if (game.stage === 'q') return `Scrie ${game.cat.ask} cu ${game.letter}…`;
  return 'Runda următoare începe imediat…';
}
