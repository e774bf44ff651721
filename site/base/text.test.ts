import { expect, test } from 'vitest';
import { scope } from './scope.ts';
import { esc, fmt, initial, setText, threeDots } from './text.ts';

test.each([
  [0, '0'],
  [999.5, '1.000'],
  [1234567, '1.234.567'],
  [-12345, '-12.345'],
  ['2500', '2.500'],
  [Number.NaN, '0'],
  [undefined, '0'],
])('formats the amount %s as %s', (amount, text) => {
  expect(fmt(amount)).toBe(text);
});

test('escapes all characters that could start markup', () => {
  expect(esc(`<img src="x" onerror='a()'>&`)).toBe(
    '&lt;img src=&quot;x&quot; onerror=&#39;a()&#39;&gt;&amp;',
  );
});

test('the first letter of a name can be an emoji', () => {
  expect([initial(' ștefan'), initial('😀x'), initial('')]).toEqual(['Ș', '😀', '?']);
});

test('the full stop of a shortened name is left out only before "…"', () => {
  expect(threeDots('Joacă Silviu F.…')).toBe('Joacă Silviu F…');
  Object.assign(scope, { VeskI18n: { t: () => 'Silviu F. is playing…' } });
  expect(threeDots('Joacă Silviu F.…')).toBe('Silviu F. is playing…');
  delete scope.VeskI18n;
});

test('a text that the page has translated is replaced only if the new text differs', () => {
  const label = document.createElement('b');
  setText(label, 'Așteaptă');
  label.textContent = 'Wait';
  setText(label, 'Așteaptă');
  expect(label.textContent).toBe('Wait');
  setText(label, 'Gata');
  expect(label.textContent).toBe('Gata');
});
