import type {
  EntryReply,
  Evening,
  EveningInfo,
} from '../../../../logic/portal/tourneys/evening.ts';
import { el } from '../../../base/dom.ts';
import { fmt } from '../../../base/text.ts';
import { toast } from '../../../base/toast.ts';
import { VeskProfile } from '../../../player/profile.ts';
import type { Answer } from '../../../screens/tables/connection.ts';
import { showCredit } from '../../../screens/tables/credit.ts';
import { winnerName } from '../../../screens/tourney/evening.ts';
import { smallCup } from '../../../screens/tourney/parts.ts';
import { prizeBadges } from '../../../screens/tourney/standings.ts';
import { clockText, countdown } from '../../../screens/tourney/time.ts';

interface CardOptions {
  ask(request: 'register' | 'unregister'): Promise<Answer<EntryReply>>;
  toTable(): void;
  toBoard(): void;
}

const SHOWN_PRIZES = 3;

const lobbyHref = (): string => {
  const embedded = new URLSearchParams(location.search).get('embedded') === '1';
  return `../turneu/index.html${embedded ? '?embedded=1' : ''}`;
};

/**
 * Shows the tournament in the list of tables, with a button to register or to return to the table.
 */
export function tourneyCard({ ask, toTable, toBoard }: CardOptions) {
  let host: HTMLElement | undefined;
  let info: EveningInfo | undefined;

  async function send(
    request: 'register' | 'unregister',
    message: string,
    button: HTMLButtonElement,
  ) {
    button.disabled = true;
    const reply = await ask(request);
    button.disabled = false;
    if (!reply.ok) return toast(reply.error || 'Eroare.', 3500);
    if (typeof reply.credit === 'number') VeskProfile.takeCredit(reply.credit);
    showCredit();
    take(reply);
    toast(message, 3200);
  }
  const register = (button: HTMLButtonElement): void =>
    void send('register', 'Te-ai înscris! Te ducem la masă când începe turneul.', button);
  const unregister = (button: HTMLButtonElement): void =>
    void send('unregister', 'Te-ai retras. Taxa s-a întors în cont.', button);

  /** Returns the button for what the player can do now, and the text below it. */
  function choice(now: Evening): [look: string, text: string, press: Press, under?: string] {
    const { state, me, myPlace } = now;
    if (state === 'reg' && me) {
      const under = '✓ Ești înscris. Te ducem la masă la start.';
      return ['alt', 'RENUNȚĂ (ÎȚI PRIMEȘTI TAXA)', unregister, under];
    }
    if (state === 'reg') return ['calls', `ÎNSCRIE-TE LA TURNEU · ${fmt(now.fee)}`, register];
    if (state === 'done') return ['alt', 'REZULTATE', toBoard];
    if (me === 'play') return ['gold', 'LA MASA TA ›', toTable];
    const under =
      me === 'out'
        ? `Ai terminat pe locul ${myPlace}.`
        : 'Înscrierile s-au închis: următorul turneu începe după acesta.';
    return ['alt', 'CLASAMENT LIVE', toBoard, under];
  }

  function draw(): void {
    host?.replaceChildren(...(info ? shown(info) : [note('Se încarcă…')]));
  }

  function shown({ enabled, current: now, recent }: EveningInfo): HTMLElement[] {
    if (!enabled || !now) return [note('Turneele sunt oprite acum.')];
    const [look, text, press, under] = choice(now);
    const last = now.state === 'reg' && recent?.[0];
    return [
      el(
        'article',
        { class: `pane tourney ${now.me && 'mine'} ${now.state} ${now.me}` },
        el(
          'header',
          {},
          el('span', { class: 'label' }, 'TURNEU'),
          el('h3', { class: 'title' }, now.name),
          now.pool > 0 && prizeBadges(now.prizes.slice(0, SHOWN_PRIZES)),
        ),
        facts(now),
        el('div', { class: 'status' }, ...status(now)),
        el(
          'div',
          { class: 'does' },
          el(
            'button',
            {
              type: 'button',
              class: `button ${look}`,
              onClick: (event: Event) => press(event.currentTarget as HTMLButtonElement),
            },
            text,
          ),
          under && el('p', {}, under),
        ),
        el(
          'footer',
          {},
          el('span', {}, `Mese de câte ${now.seats}, cu masă finală pentru cei mai buni.`),
          last && el('span', {}, `Ultimul câștigător: ${winnerName(last)}`),
          el('a', { class: 'finger', href: lobbyHref() }, 'Lobby-ul turneului ›'),
        ),
      ),
    ];
  }

  function take(next: EveningInfo): void {
    info = next;
    // A button replaced between press and release would lose the click.
    if (host?.matches(':active')) setTimeout(draw, 300);
    else draw();
  }

  return {
    take,
    drawIn(row: HTMLElement): void {
      host = row;
      draw();
    },
  };
}

type Press = (button: HTMLButtonElement) => void;

const note = (text: string): HTMLElement =>
  el('article', { class: 'pane tourney off' }, el('span', { class: 'label' }, 'TURNEE'), text);

const facts = ({ fee, registered, pool, stack, levelMin }: Evening): HTMLElement =>
  el(
    'dl',
    {},
    ...[
      ['TAXĂ', fmt(fee)],
      ['ÎNSCRIȘI', fmt(registered)],
      ['FOND', fmt(pool)],
      ['JETOANE', fmt(stack)],
      ['BLINDURI', `+ la ${levelMin} min`],
    ].map(([name, value]) => el('div', {}, el('dt', {}, name), el('dd', {}, value))),
  );

function status(now: Evening): HTMLElement[] {
  if (now.state === 'reg') {
    return [el('small', {}, 'ÎNCEPE ÎN'), countdown(now.startsIn ?? 0, clockText)];
  }
  if (now.state === 'done')
    return [
      el('small', {}, 'ÎNCHEIAT'),
      el('b', { 'data-noi18n': true }, smallCup(), winnerName(now)),
    ];
  const { final, left = 0, registered, level, blinds: [sb, bb] = [0, 0] } = now;
  return [
    el('small', {}, `ÎN DESFĂȘURARE${final ? ' · MASA FINALĂ' : ''}`),
    el('b', {}, `${left} / ${registered}`),
    el('small', {}, `nivel ${level} · ${fmt(sb)}/${fmt(bb)}`),
  ];
}
