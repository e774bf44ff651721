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
  },
  0,
);

test.each([
  ['white space around a text stays', '\n  Masa 3 ', '\n  Table 3 '],
  ['a text may run over several lines', 'Ai\n   câștigat!', 'You won!'],
  [
    'a captured name that is a key is translated',
    'Ana te cheamă la Remi',
    'Come and play Rummy, says Ana',
  ],
  [
    'so is one among several',
    'Ana & Remi te cheamă la Masa',
    'Come and play Masa, says Ana & Rummy',
  ],
  [
    "so is a table's name with its number",
    'Ana te cheamă la Masa 3',
    'Come and play Table 3, says Ana',
  ],
  [
    'the first value ends at the first separator',
    'A te cheamă la B te cheamă la C',
    'Come and play B te cheamă la C, says A',
  ],
  ['numbers are names, not positions', 'Nivelul 2 aduce 10 și 20', '20, 10: level 2'],
  ['a placeholder stands for something', 'Masa ', 'Masa '],
  ['a key that says too little is never used', '3 de 4', '3 de 4'],
  ['of equal patterns the first one wins', 'Joc Joc', 'Game Joc'],
  ['an empty translation leaves the Romanian text', 'Rămâi aici', 'Rămâi aici'],
  ['words of the language itself are no keys', 'constructor', 'constructor'],
  ['amounts are copied as they are', '12.345 ×2', '12.345 ×2'],
])('%s', (_, romanian, english) => {
  expect(en.text(romanian)).toBe(english);
});

test('formatted sentences are found however their line breaks are written', () => {
  expect(en.markup(' Ai <b>1.200</b>  credite. <BR /> Joacă!')).toBe(
    'Play!<br><b>1.200</b> credits are yours.',
  );
  expect(en.markup('<b>Atenție</b>')).toBe('<b>Careful</b>');
  expect(en.markup('<i>Atenție</i>')).toBeUndefined();
  expect(en.text('<b>Atenție</b>')).toBe('<b>Atenție</b>');
});
