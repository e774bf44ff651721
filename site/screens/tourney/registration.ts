import { toast } from '../../base/toast.ts';
import { VeskProfile } from '../../player/profile.ts';
import type { Answer } from '../tables/connection.ts';
import { takeCredit } from './page.ts';

interface RegistrationReply {
  /** The player's credit after the entry fee was charged or refunded. */
  credit?: number | null;
  moved?: boolean;
}

interface RegistrationOptions<Info> {
  ask(request: 'register' | 'unregister', data?: object): Promise<Answer<Info & RegistrationReply>>;
  /** Returns the last known state of the tournament, and the player's registration. */
  now(): { state: string; me: unknown; fee: number } | null | undefined;
  take(info: Info): void;
  /** Message after registering without choosing a seat. */
  welcome: string;
}

const REFUSED_MS = 4000;
const DONE_MS = 3500;

/** Handles registering for a tournament, with or without a chosen seat, and withdrawing from it. */
export function createRegistration<Info>({ ask, now, take, welcome }: RegistrationOptions<Info>) {
  /** Returns whether the player can pay the entry fee; registered players have already paid it. */
  function canPay(): boolean {
    const { me, fee = 0 } = now() ?? {};
    if (me || VeskProfile.get().credit >= fee) return true;
    toast('Nu ai destule puncte pentru taxa de înscriere.', REFUSED_MS);
    return false;
  }

  function showReply(
    answer: Answer<Info & RegistrationReply>,
    said: (entered: RegistrationReply) => string,
  ): void {
    if (!answer.ok) return toast(answer.error || 'Eroare.', REFUSED_MS);
    takeCredit(answer.credit);
    take(answer);
    toast(said(answer), DONE_MS);
  }

  async function send(
    request: 'register' | 'unregister',
    said: string,
    button?: HTMLButtonElement,
  ): Promise<void> {
    if (button) button.disabled = true;
    const answer = await ask(request);
    if (button) button.disabled = false;
    showReply(answer, () => said);
  }

  return {
    register(button?: HTMLButtonElement): void {
      if (canPay()) void send('register', welcome, button);
    },
    unregister(button: HTMLButtonElement): void {
      void send('unregister', 'Te-ai retras. Taxa s-a întors în cont.', button);
    },
    /**
     * Registers the player for this seat, or moves the player there. Table and seat are counted
     * from 0.
     */
    async take(table: number, seat: number): Promise<void> {
      if (now()?.state !== 'reg' || !canPay()) return;
      const answer = await ask('register', { table, seat });
      showReply(answer, ({ moved }) =>
        moved ? `Te-ai mutat la Masa ${table + 1}.` : `Te-ai înscris! Stai la Masa ${table + 1}.`,
      );
    },
  };
}
