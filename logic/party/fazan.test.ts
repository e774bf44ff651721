import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { seeded } from '../../tests/kit/chance.ts';
import { endStage, players, playTimedMatch } from '../../tests/kit/timed-match.ts';
import { FazanEngine, type FazanMatch } from './fazan.ts';
import { FazanWords } from './fazan-cuvinte.ts';

const { Game } = FazanEngine;
const { CATS, norm, lookup, byLetter, nice } = FazanWords;
const rnd = seeded(5);

beforeEach(() => void vi.useFakeTimers({ now: 1_000_000 }));
afterEach(() => void vi.useRealTimers());

/** Starts a match whose first round asks for this category and letter. */
function asked(people: number, computers = 0, cat = 'animale', letter = 'L'): FazanMatch {
  const g = Game.newGame(players(people, computers), rnd, {});
  endStage(Game, g, rnd);
  return Object.assign(g, { cat: CATS.find(({ id }) => id === cat), L: letter, lastCat: cat });
}
const write = (g: FazanMatch, seat: number, word: unknown) =>
  Game.act(g, seat, { type: 'word', word }, rnd);

test('every category has enough words for several letters', () => {
  const least: Record<string, [words: number, letters: number]> = {
    fructe: [75, 4],
    legume: [70, 5],
    animale: [230, 16],
    tari: [190, 13],
    orase: [195, 14],
    nume: [200, 16],
    meserii: [130, 9],
    plante: [130, 10],
    sporturi: [105, 9],
    instrumente: [75, 3],
    mancaruri: [140, 9],
    obiecte: [180, 11],
  };
  expect(CATS.map(({ id }) => id)).toEqual(Object.keys(least));
  for (const { id } of CATS) {
    const counts = [...'ABCDEFGHIJKLMNOPRSTUVZ'].map(letter => byLetter(id, letter).length);
    const words = counts.reduce((sum, count) => sum + count);
    expect(words, id).toBeGreaterThanOrEqual(least[id][0]);
    expect(counts.filter(count => count >= 6).length, id).toBeGreaterThanOrEqual(least[id][1]);
  }
});

test.each([
  ['animale', ' LUP! ', 'lup'],
  ['animale', 'lupului', null],
  ['animale', 'lupul', 'lup'],
  ['animale', 'constructor', null],
  ['constructor', 'lup', null],
  ['orase', 'TÂRGU–MUREŞ', 'targumures'],
  ['orase', 'Timişoara', 'timisoara'],
  ['fructe', 'mere', 'mar'],
  ['animale', 'l', null],
  ['mancaruri', 'friptură de porc', 'friptura'],
  ['animale', 'broaște țestoase', 'testoasa'],
  ['fructe', 'nuca de cocos', 'cocos'],
  ['sporturi', 'tenis de câmp', 'tenisdecamp'],
  ['animale', 'câinele de prerie', 'cainedeprerie'],
])('in the category %s, "%s" counts as the word %s', (cat, word, key) => {
  expect(lookup(cat, word)).toBe(key);
});

test.each([
  ['nume', 'Magda, Alex, Cristi, Dănuț, Ana-Maria'],
  ['orase', 'Săliște, TALMACIU, Solca, Tîrgu Mureș, Rm. Vâlcea, Sf. Gheorghe, Ștei'],
  ['meserii', 'asistent medical, asistente medicale, cameraman, farmaciste, șofer de tir'],
  ['obiecte', 'portofel, pungă, ștecher, cuțite, farfurii, căni, oale, ceas de buzunar'],
  ['animale', 'lupi, câinii, cîine, șerpi, oi, leoparzi, furnici'],
  ['plante', 'ghiocei, flori, stejari, busuioc'],
  ['mancaruri', 'pîine, tort de ciocolată, ciorbă de văcuță, plăcinte'],
  ['tari', 'USA, Anglia, Noua Zeelanda'],
])('the category %s accepts common answers: %s', (cat, words) => {
  expect(words.split(', ').filter(word => !lookup(cat, word))).toEqual([]);
});

test.each([
  ['nume', 'frigider, București'],
  ['orase', 'Paris, Mamaia, Alba Neagră'],
  ['animale', 'lupe, masă, cartof'],
  ['obiecte', 'pisică, munte, spital'],
])('the category %s rejects wrong answers: %s', (cat, words) => {
  expect(words.split(', ').filter(word => lookup(cat, word))).toEqual([]);
});

test("less known words are accepted but don't count for choosing letters", () => {
  expect(lookup('orase', 'Tălmaciu')).toBe('talmaciu');
  expect(byLetter('orase', 'T')).not.toContain('tălmaciu');
});

test.each([
  ['curtea de argeș', 'orase', 'Curtea de Argeș'],
  ['CURTEA DE ARGEȘ', 'orase', 'CURTEA de ARGEȘ'],
  ['piatra-neamț', 'orase', 'Piatra-Neamț'],
  ['șarpe de casă', 'animale', 'Șarpe de casă'],
])('"%s" is shown with the capitals that its category needs', (word, cat, shown) => {
  expect(nice(word, cat)).toBe(shown);
});

test('rejects words with the wrong letter, of another category or used in an earlier round', () => {
  const g = asked(2);
  expect(write(g, 0, '  ')).toMatchObject({ error: 'Scrie un cuvânt.' });
  expect(write(g, 0, 'urs')).toMatchObject({ error: 'Cuvântul trebuie să înceapă cu L.' });
  expect(write(g, 0, 'ladă')).toMatchObject({
    error: '„ladă” nu e în lista: animale. Mai încearcă!',
  });
  expect(write(g, 0, 'Lupul')).toEqual({ ok: true });
  expect(Game.view(g, 1)).toMatchObject({ answered: [true, false], mine: null, last: null });
  expect(write(g, 1, 'lup')).toEqual({ ok: true });
  expect(Game.turnMs?.(g, {})).toBe(1200);
  endStage(Game, g, rnd);
  expect(g.hist[0]).toMatchObject({ words: ['Lupul', 'lup'], hit: [false, false] });
  endStage(Game, g, rnd);
  Object.assign(g, { cat: CATS.find(({ id }) => id === 'animale'), L: 'L' });
  expect(write(g, 0, 'lup')).toMatchObject({
    error: '„lup” a mai fost folosit în partida asta.',
  });
});

test.each([
  ['păduche idiot', 'păduche'],
  ['PĂDUCHE 👎 88!', 'PĂDUCHE'],
  ['păduche (идиот)', 'păduche'],
  ['pisică-de-mare, proasto', 'pisică-de-mare'],
])('of the answer "%s", the other players see only "%s"', (word, shown) => {
  const g = asked(2, 0, 'animale', 'P');
  expect(write(g, 0, word)).toEqual({ ok: true });
  endStage(Game, g, rnd);
  expect(Game.view(g, 1).last?.words).toEqual([shown, null]);
});

test.each<[string, number[], number, object]>([
  ['only one player is left', [4, 0], 0, { winner: 1, reason: 'a rămas singurul în joc' }],
  ['all go out in one round', [4, 4], 0, { draw: true, reason: 'au ieșit toți în aceeași rundă' }],
  ['no round is left', [1, 2], 11, { winner: 0, reason: 'cele mai puține litere după 12 runde' }],
])('the match ends when %s', (_, letters, round, outcome) => {
  const g = Object.assign(asked(2), { letters: [...letters], round });
  if (letters[1] === 0) write(g, 1, 'leu');
  endStage(Game, g, rnd);
  // The match ends only after the last answers have been shown.
  expect(Game.over(g)).toBeNull();
  expect(write(g, 1, 'lup')).toMatchObject({ error: 'Așteaptă runda următoare.' });
  endStage(Game, g, rnd);
  expect(Game.over(g)).toMatchObject(outcome);
});

test('matches with computer players end, and no word counts in two rounds', () => {
  for (let i = 0; i < 100; i++) {
    const seen = new Set<string>();
    playTimedMatch(Game, players(1, 1 + (i % 5)), rnd, { points: 8 }, (g: FazanMatch) => {
      const cat = g.cat?.id ?? '';
      if (g.stage === 'q' && !g.out[0] && rnd() < 0.7) {
        const free = byLetter(cat, g.L).find(word => !g.used.has(`${cat}:${norm(word)}`));
        expect(write(g, 0, free)).toEqual({ ok: true });
      }
      if (g.stage !== 'reveal') return;
      for (const word of g.hist.at(-1)!.words) {
        if (!word) continue;
        const key = `${cat}:${lookup(cat, word)}`;
        expect(seen).not.toContain(key);
        seen.add(key);
      }
    });
  }
});
