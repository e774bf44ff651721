import { fieldOf } from '../../../logic/base/input.ts';
import type { TableConfig } from '../../../logic/poker/records.ts';
import { need } from '../../base/dom.ts';
import { fitLine } from '../../base/fit.ts';
import { fmt, setText } from '../../base/text.ts';
import { toast } from '../../base/toast.ts';
import { VeskProfile } from '../../player/profile.ts';
import { trapFocus } from '../../shell/focus.ts';
import { showCredit } from '../tables/credit.ts';
import { closeQuestion } from '../tables/question.ts';
import { buyRange, firstBuy, setRange, showShare } from './betting.ts';
import type { PokerNet, PokerState } from './net.ts';
import { tableName } from './table-name.ts';

/** The table data that the window shows. */
export type BuyTable = Pick<TableConfig, 'id' | 'name' | 'sb' | 'bb' | 'minBuy' | 'maxBuy'> & {
  priv?: unknown;
};

type SitReply = Extract<Awaited<ReturnType<PokerNet['sit']>>, { ok: true }>;

interface BuyInOptions {
  net: Pick<PokerNet, 'sit' | 'rebuy'>;
  state(): PokerState | undefined;
  show(state: PokerState): void;
  closeList(): void;
  /** Called when the player closes the window without buying chips. */
  declined(): void;
}

/** The window in which the player exchanges credit for chips. */
export function buyIn({ net, state, show, closeList, declined }: BuyInOptions) {
  const box = need('buyin');
  const range = need<HTMLInputElement>('biRange');
  const ok = need<HTMLButtonElement>('biOk');
  let table: BuyTable | undefined;
  let seat: number | null = null;
  let isRebuy = false;
  let isPaying = false;
  /** The number of chips that the player will have once the requested purchase has succeeded. */
  let expectedChips: number | undefined;
  let [min, max] = [0, 0];
  let release: (() => void) | undefined;

  const close = (): void => {
    box.hidden = true;
    release?.();
    release = undefined;
  };

  const cancel = (): void => {
    // A purchase can't be taken back while the page waits for the reply.
    if (isPaying) return;
    close();
    declined();
  };

  const held = (): number => {
    const S = state();
    return S?.seats[S.you]?.chips ?? 0;
  };

  const amount = (): number => Math.min(max, Number(range.value));

  const showAmount = (): void => {
    setText(need('biVal'), fmt(amount()));
    showShare(range, amount(), min, max);
  };

  /** Buys a seat or more chips. Returns a message for the player, or undefined after an error. */
  const pay = async (chips: number): Promise<[text: string, ms?: number] | undefined> => {
    if (!table) return undefined;
    expectedChips = held() + chips;
    const reply = isRebuy ? await net.rebuy(chips) : await net.sit(table.id, seat, chips);
    if (!reply.ok) {
      setText(need('biErr'), reply.error || 'Eroare.');
      return undefined;
    }
    close();
    closeList();
    VeskProfile.takeCredit(reply.credit);
    showCredit();
    if (!('state' in reply)) return [`+${fmt(chips)} jetoane`];
    const { state: seated, movedTo } = reply as SitReply;
    show(seated);
    return movedTo
      ? [`Masa era plină: te-am așezat la ${movedTo}`, 3500]
      : ['Bine ai venit la masă!'];
  };

  fitLine(need('biTitle'));
  range.addEventListener('input', showAmount);
  need('biCancel').addEventListener('click', cancel);
  ok.addEventListener('click', async () => {
    isPaying = ok.disabled = true;
    const message = await pay(amount());
    isPaying = ok.disabled = false;
    if (message) toast(...message);
  });

  return {
    isOpen: (): boolean => !box.hidden,
    /**
     * Closes the window if the table's state shows that the purchase succeeded, although the
     * connection was lost before the response came.
     */
    follow({ seats, you }: PokerState): void {
      const me = seats[you];
      if (box.hidden || !me || (isRebuy && me.chips + me.bet !== expectedChips)) return;
      close();
      closeList();
    },
    /**
     * Opens the window to buy a seat (any free one if `wanted` is null) or, with `rebuy`, more
     * chips for the player's current seat.
     */
    open(where: BuyTable, wanted: number | null = null, rebuy = false): void {
      table = where;
      seat = wanted;
      isRebuy = rebuy;
      expectedChips = undefined;
      const { credit } = VeskProfile.get();
      const limits = buyRange(where, credit, rebuy ? held() : undefined);
      min = limits.min;
      max = Math.max(min, limits.max);
      const able = limits.max >= min;

      need('biTitle').toggleAttribute('data-noi18n', !rebuy);
      setText(need('biTitle'), rebuy ? 'ADAUGĂ JETOANE' : tableName(where).toLocaleUpperCase('ro'));
      setText(ok, rebuy ? 'ADAUGĂ' : 'STAI LA MASĂ');
      const blinds = `${fmt(where.sb)}/${fmt(where.bb)}`;
      setText(need('biSub'), `Blinduri ${blinds} · creditul tău: ${fmt(credit)}`);
      const poor = `Ai nevoie de cel puțin ${fmt(min)} credite. Colectează bonusul din meniu sau alege o masă mai mică.`;
      setText(need('biErr'), able ? '' : poor);
      setText(need('biMin'), able ? `min ${fmt(min)}` : '');
      setText(need('biMax'), able ? `max ${fmt(max)}` : '');
      range.hidden = !able;
      ok.disabled = !able;
      setRange(range, min, max, rebuy ? where.bb : 1);
      const usual = fieldOf(VeskProfile.settings().poker, 'defaultBuy');
      const first = rebuy ? range.max : firstBuy(limits, usual, credit);
      range.value = String(able ? first : min);
      showAmount();

      closeQuestion();
      release?.();
      box.hidden = false;
      release = trapFocus(box, cancel);
    },
  };
}
