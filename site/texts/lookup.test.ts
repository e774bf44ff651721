import { expect, test } from 'vitest';
import { compile } from './lookup.ts';

const en = compile(
  {
    Remi: ['Rummy'],
    'Ai câștigat!': ['You won!'],
    'Masa {0}': ['Table {0}'],
    '{0} de {1}': ['{0} of {1}'],
    '{0} te cheamă la {1}': ['Come and play {1}, says {0}'],
    'Nivelul {16} aduce {17} și {18}': ['{18}, {17}: level {16}'],
    'Joc {0}': ['Game {0}'],
    '{0} Joc': ['{0} comes second'],
    'Rămâi {0}': [''],
    'Ai <b>{0}</b> credite.<br>Joacă!': ['Play!<br><b>{0}</b> credits are yours.'],
    '<b>Atenție</b>': ['<b>Careful</b>'],
    'Spui „{0}”?': ['Tu dis « {0} » ?'],
  },
  0,
);

test.each([
  ['keeps white space around a text', '\n  Masa 3 ', '\n  Table 3 '],
  ['finds a text that runs over several lines', 'Ai\n   câștigat!', 'You won!'],
  [
    'translates a placeholder value that is in the dictionary',
    'Ana te cheamă la Remi',
    'Come and play Rummy, says Ana',
  ],
  [
    'translates one of several names in a placeholder value',
    'Ana & Remi te cheamă la Masa',
    'Come and play Masa, says Ana & Rummy',
  ],
  [
    'translates a numbered table name in a placeholder value',
    'Ana te cheamă la Masa 3',
    'Come and play Table 3, says Ana',
  ],
  [
    'ends a placeholder value at the first possible place',
    'A te cheamă la B te cheamă la C',
    'Come and play B te cheamă la C, says A',
  ],
  [
    'matches placeholders by number, not by position',
    'Nivelul 2 aduce 10 și 20',
    '20, 10: level 2',
  ],
  ['does not match an empty placeholder value', 'Masa ', 'Masa '],
  ['ignores a key with too little text around its placeholders', '3 de 4', '3 de 4'],
  ['uses the first of two equally long patterns', 'Joc Joc', 'Game Joc'],
  ['keeps the Romanian text if the translation is empty', 'Rămâi aici', 'Rămâi aici'],
  ['does not mistake "constructor" for an entry', 'constructor', 'constructor'],
  [
    'keeps French punctuation on the same line as the word beside it',
    'Spui „da”?',
    'Tu dis «\u00a0da\u00a0»\u00a0?',
  ],
  ['keeps amounts unchanged', '12.345 ×2', '12.345 ×2'],
])('dictionary: %s', (_, romanian, english) => {
  expect(en.text(romanian)).toBe(english);
});

test('finds formatted sentences regardless of how their line breaks are written', () => {
  expect(en.markup(' Ai <b>1.200</b>  credite. <BR /> Joacă!')).toBe(
    'Play!<br><b>1.200</b> credits are yours.',
  );
  expect(en.markup('<b>Atenție</b>')).toBe('<b>Careful</b>');
  expect(en.markup('<i>Atenție</i>')).toBeUndefined();
  expect(en.text('<b>Atenție</b>')).toBe('<b>Atenție</b>');
});
