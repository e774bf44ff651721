import './tricks.css';
import { need } from '../../../base/dom.ts';
import { setText, threeDots } from '../../../base/text.ts';
import type { Point } from '../../cards/flight.ts';
import type { Plate } from '../../tables/plate.ts';
import { tableSeats } from '../seats.ts';
import { trickArea } from './area.ts';
import { handRow } from './hand.ts';
import { nameOf, nameTag } from './names.ts';
import type { TrickEvent, TrickState, TrickUi } from './types.ts';

/** What a trick game adds to the shared screen. */
interface TrickGame<S extends TrickState, E extends { t: string }> {
  /** The middle of the table. */
  middle: Point;
  /** Returns where the player in this seat sits. */
  seatPoint(seat: number, S: S): Point;
  /** Returns how far from the middle of the table towards the player a card lies, from 0 to 1. */
  reach(seat: number, S: S): number;
  card(code: string): HTMLElement;
  /** Maximum distance from one card in the hand to the next, in stage pixels. */
  step: number;
  suits: Record<string, string>;
  /** Romanian verb for playing a trump, used in the hint for players who can't follow suit. */
  trumpVerb: string;
  line?(seat: number, S: S): string;
  decorate(plate: Plate, seat: number, S: S): void;
  /** Whether a trick won by this seat counts for the viewer. If so, a sound plays. */
  countsForViewer(seat: number, S: S): boolean;
  /** Returns the text above the player's hand, or undefined for the standard text. */
  message?(S: S, ui: TrickUi): string | undefined;
  /** Handles events that only this game has. */
  handleEvent(event: E, context: EventContext<S, E>): void;
  /** Draws the panels, the score sheet and anything else that only this game has. */
  draw(S: S | undefined, ui: TrickUi | undefined, reading: boolean): void;
}

export interface EventContext<S, E> {
  S: S;
  ui: TrickUi;
  /** All events of this state. */
  events: E[];
  /** Whether a finished trick is still shown. */
  reading: boolean;
  /**
   * Shows a notice, optionally after a delay, unless the player has switched to another table by
   * then.
   */
  say(text: string, ms: number, delay?: number): void;
}

/** Distance from a plate's top-left corner to the point where its player sits. */
const PLATE = { x: 145, y: 50 };

/**
 * The shared screen of trick games: the players, the cards on the table, the player's hand and the
 * message above it.
 */
export function trickScreen<S extends TrickState, E extends { t: string }>(game: TrickGame<S, E>) {
  let S: S | undefined;
  let ui: TrickUi | undefined;

  const seatPoint = (seat: number): Point => game.seatPoint(seat, S!);
  const seats = tableSeats<S>({
    host: need('plates'),
    platePositions: (seat, viewed) => {
      const { x, y } = game.seatPoint(seat, viewed as S);
      return [x - PLATE.x, y - PLATE.y];
    },
    line: game.line,
    decorate: game.decorate,
  });
  const area = trickArea({
    host: need('wTrick'),
    card: game.card,
    seatPoint,
    cardPoint(seat) {
      const { middle } = game;
      const [to, part] = [seatPoint(seat), game.reach(seat, S!)];
      return { x: middle.x + (to.x - middle.x) * part, y: middle.y + (to.y - middle.y) * part };
    },
    name: seat => nameTag(seat, S!),
    leaves: () => ui?.play('tap'),
    taken: () => draw(),
  });

  const press = async (card: string) => {
    const view = S?.game;
    if (!view || !ui?.mayAct() || view.playable.length === 0) return;
    if (!view.playable.includes(card)) {
      const led = view.trick[0].c[1];
      const suit = game.suits[led];
      const has = view.cards.some(other => other[1] === led);
      const must = `trebuie să ${game.trumpVerb} atu (${game.suits[view.trump]})`;
      ui.toast(has ? `Trebuie să pui ${suit} (culoarea cerută).` : `N-ai ${suit}: ${must}.`, 2600);
      return;
    }
    const reply = await ui.act({ type: 'play', card });
    if (reply.ok) ui.play('drop');
  };
  const hand = handRow({ host: need('wHand'), card: game.card, step: game.step, press });

  const message = (): string => {
    const view = S?.game;
    if (!S || !ui || !view || S.phase !== 'playing') return '';
    const own = game.message?.(S, ui);
    if (own !== undefined) return own;
    if (!ui.myTurn()) return S.current < 0 ? '' : threeDots(`Joacă ${nameOf(S.current, S)}…`);
    if (view.trick.length === 0) return 'Deschizi tu: pune o carte';
    const all = view.playable.length === view.cards.length;
    return all ? 'Pune o carte' : 'Pune o carte luminată';
  };

  const draw = () => {
    const view = S?.game;
    if (view) {
      const { cards, trump, trick, playable } = view;
      area.show(trick);
      const playing = ui?.myTurn() && playable.length > 0;
      hand.show({ cards, trump, playable: playing ? playable : undefined });
    } else {
      area.clear();
      hand.clear();
    }
    setText(need('wMsg'), message());
    game.draw(S, ui, area.busy());
  };

  const handleTrickEvent = (event: TrickEvent, next: S, handle: TrickUi) => {
    if (event.t === 'start') {
      area.clear();
      hand.deal();
    } else if (event.t === 'play') {
      if (event.seat !== next.me) handle.play('drop');
      area.free();
    } else if (event.t === 'trick') {
      area.take(event.cards, event.seat);
      if (next.me >= 0 && game.countsForViewer(event.seat, next)) handle.play('win2');
    }
  };

  need('sheetOpen').addEventListener('click', () => {
    if (!S?.game) return;
    need('sheet').hidden = false;
    need('sheetT').querySelector('.running')?.scrollIntoView({ block: 'center' });
  });
  need('sheetClose').addEventListener('click', () => {
    need('sheet').hidden = true;
  });
  draw();

  return {
    tick: seats.tick,
    render(next: S, events: E[], handle: TrickUi): void {
      if (S && S.id !== next.id) {
        area.clear();
        hand.clear();
      }
      S = next;
      ui = handle;
      const say = (text: string, ms: number, delay = 0) => {
        const tell = () => S?.id === next.id && handle.toast(text, ms);
        if (delay > 0) setTimeout(tell, delay);
        else tell();
      };
      for (const event of events) {
        if (event.t === 'deal') {
          hand.deal();
          // The start of a match already plays the same sound.
          if (!events.some(({ t }) => t === 'start')) handle.play('deal');
        }
        handleTrickEvent(event as unknown as TrickEvent, next, handle);
        game.handleEvent(event, { S: next, ui: handle, events, reading: area.busy(), say });
      }
      seats.show(next, handle);
      draw();
    },
  };
}
