import { toast } from '../../base/toast.ts';
import { VeskProfile } from '../../player/profile.ts';
import type { Answer } from '../tables/connection.ts';
import { takeCredit } from './page.ts';

interface Entered {
  /** After the fee was taken or given back. */
  credit?: number | null;
  moved?: boolean;
}

interface EntranceOptions<Info> {
  ask(request: 'register' | 'unregister', data?: object): Promise<Answer<Info & Entered>>;
  /** The tournament as last heard of, and the player's part in it. */
  now(): { state: string; me: unknown; fee: number } | null | undefined;
  take(info: Info): void;
  /** Said to whoever has entered without choosing a seat. */
  welcome: string;
}

const REFUSED_MS = 4000;
const DONE_MS = 3500;

/** Entering a tournament, with or without a choice of the seat, and withdrawing. */
export function entrance<Info>({ ask, now, take, welcome }: EntranceOptions<Info>) {
  /** Whether the player can pay; who has entered already has. */
  function canPay(): boolean {
    const { me, fee = 0 } = now() ?? {};
    if (me || VeskProfile.get().credit >= fee) return true;
    toast('Nu ai destule puncte pentru taxa de înscriere.', REFUSED_MS);
    return false;
  }

  function entered(answer: Answer<Info & Entered>, said: (entered: Entered) => string): void {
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
    entered(answer, () => said);
  }

  return {
    register(button?: HTMLButtonElement): void {
      if (canPay()) void send('register', welcome, button);
    },
    unregister(button: HTMLButtonElement): void {
      void send('unregister', 'Te-ai retras. Taxa s-a întors în cont.', button);
    },
    /** Both counted from 0. */
    async take(table: number, seat: number): Promise<void> {
      if (now()?.state !== 'reg' || !canPay()) return;
      const answer = await ask('register', { table, seat });
      entered(answer, ({ moved }) =>
        moved ? `Te-ai mutat la Masa ${table + 1}.` : `Te-ai înscris! Stai la Masa ${table + 1}.`,
      );
    },
  };
}
