/*
 * Turns a theme's data into the sentences of the rules window, in the order in which `slotRules`
 * lists them. A helper returns an empty string if the theme lacks its feature, and the final
 * filter drops these.
 */
import { type ByCount, nameWithoutRole, type SlotTheme } from '../../../../logic/slots/theme.ts';

// Writes the rules of a slot machine from the data of its theme.

/** Returns the possible numbers of free spins as text, such as "8, 12 sau 15 rotiri". */
function spins(values: ByCount<number>): string {
  // The set removes repeated values: 10, 10 and 15 spins become 10 and 15.
  const numbers = [...new Set(Object.values(values))];
  // `pop` also shortens `numbers`, so the next line tests whether others remain besides the last.
  const last = numbers.pop() ?? 0;
  const choice = numbers.length > 0 ? `${numbers.join(', ')} sau ${last}` : `${last}`;
  // From 20 on, Romanian puts "de" before the noun: "20 de rotiri".
  return `${choice} ${last < 20 ? 'rotiri' : 'de rotiri'}`;
}

/**
 * `expandWild` takes precedence over `wildReels`. Both sentences name reels 2, 3 and 4 as fixed
 * text, and begin with a space because they follow another sentence.
 */
function wildRules({ symbols, wildReels, expandWild }: SlotTheme): string {
  const wild = symbols.find(symbol => symbol.wild);
  if (!wild) return '';
  const others = symbols.some(symbol => symbol.jackpot) ? 'bonus și jackpot' : 'bonus';
  const reels = expandWild
    ? ' Apare pe rolele 2, 3 și 4 și se întinde pe toată rola.'
    : wildReels
      ? ' Apare pe rolele 2, 3 și 4.'
      : '';
  return `${nameWithoutRole(wild.name)} (WILD) ține locul oricărui simbol, în afară de ${others}.${reels}`;
}

/**
 * The order of the cases matters: a theme with `plinko` gets only the Plinko sentence, even if it
 * has free spins. The check for empty `freeSpins` keeps `spins` from writing "0 rotiri".
 */
function scatterRules(theme: SlotTheme): string {
  const { symbols, freeSpins = {}, plinko } = theme;
  const scatter = symbols.find(symbol => symbol.scatter);
  if (!scatter) return '';
  const three = `3 sau mai multe simboluri ${nameWithoutRole(scatter.name)} oriunde pe role`;
  if (plinko) return `${three} pornesc bonusul Plinko: fiecare bilă înmulțește pariul total.`;
  if (Object.keys(freeSpins).length === 0) return `${three} plătesc din pariul total.`;
  return `${three} plătesc din pariul total și aduc ${spins(freeSpins)} gratuite${multiplier(theme)}.`;
}

/**
 * Starts with a comma because it continues the sentence about free spins. A fixed multiplier of 1
 * adds nothing; 3 adds ", cu câștiguri ×3".
 */
function multiplier({ fsProgressive, fsMaxMult = 5, fsMultiplier = 1 }: SlotTheme): string {
  if (fsProgressive) return `, cu multiplicator care crește de la ×1 la ×${fsMaxMult}`;
  return fsMultiplier > 1 ? `, cu câștiguri ×${fsMultiplier}` : '';
}

/**
 * A theme without `maxHold` allows 3 reels; only an explicit 0 removes the sentence.
 */
function holdRules({ maxHold = 3 }: SlotTheme): string {
  if (maxHold === 0) return '';
  const reels = maxHold === 1 ? 'o rolă' : `până la ${maxHold} role`;
  return `După o rotire fără câștig poți bloca ${reels} (HOLD) pentru rotirea următoare.`;
}

export const slotRules = (theme: SlotTheme): string[] =>
  [
    'Câștigă simbolurile identice alăturate pe o linie, începând cu prima rolă din stânga.',
    wildRules(theme),
    scatterRules(theme),
    theme.jackpots ? 'Jackpotul se câștigă cu simboluri oriunde pe role.' : '',
    theme.meter
      ? `Pasărea de foc umple bara de bonus; plină, aduce ${theme.meter.freeSpins} rotiri gratuite pe toate liniile.`
      : '',
    holdRules(theme),
    theme.plinkoGamble
      ? 'La DUBLAJ o bilă îți înmulțește câștigul; la ×0 îl pierzi.'
      : 'La DUBLAJ ghicești culoarea cărții și dublezi câștigul.',
    'Se joacă numai cu credite virtuale.',
  ].filter(Boolean);
