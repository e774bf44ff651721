import { beforeAll, expect, test } from 'vitest';
import { compile } from './lookup.ts';
import { translatePage } from './translate-page.ts';

const settled = () => new Promise(done => setTimeout(done));
const put = (markup: string) => {
  const box = document.createElement('div');
  box.innerHTML = markup;
  document.body.append(box);
  return box;
};

beforeAll(() => {
  document.body.innerHTML = '<p id="first">Masă</p>';
  document.title = 'Masă';
  translatePage(
    compile(
      {
        Masă: ['Table'],
        Table: ['Backgammon'],
        Jucător: ['Player'],
        'Ai <b>{0}</b> credite.': ['<b>{0}</b> credits are yours.'],
      },
      0,
    ),
  );
});

test('translates the existing page and its title', () => {
  expect(document.getElementById('first')?.textContent).toBe('Table');
  expect(document.title).toBe('Table');
});

test.each([
  ['translates texts', '<p>Masă</p>', '<p>Table</p>'],
  ['translates labels', '<a title="Masă" href="#"></a>', '<a title="Table" href="#"></a>'],
  [
    'translates submit buttons',
    '<input type="submit" value="Masă">',
    '<input type="submit" value="Table">',
  ],
  [
    'translates formatted sentences',
    '<p>Ai <b>5</b> credite.</p>',
    '<p><b>5</b> credits are yours.</p>',
  ],
  [
    'translates the known words of an unknown sentence',
    '<p><b>Masă</b> ?</p>',
    '<p><b>Table</b> ?</p>',
  ],
  ['keeps what a player has typed', '<textarea>Masă</textarea>', '<textarea>Masă</textarea>'],
  [
    'keeps elements marked as not to be translated',
    '<p data-noi18n=""><b title="Masă">Masă</b></p>',
    '<p data-noi18n=""><b title="Masă">Masă</b></p>',
  ],
  [
    'translates the word that replaces a missing name',
    '<p data-noi18n=""><b title="Jucător">★ Jucător</b> Jucător Ion</p>',
    '<p data-noi18n=""><b title="Player">★ Player</b> Jucător Ion</p>',
  ],
])('content added later: %s', async (_, romanian, english) => {
  const box = put(romanian);
  await settled();
  const input = box.querySelector('input');
  if (input) input.setAttribute('value', input.value);
  expect(box.innerHTML).toBe(english);
});

test('does not translate a translation again', async () => {
  const box = put('<p></p>');
  const text = box.querySelector('p')!;
  text.textContent = 'Masă'; // the observer reports this twice: with the box and as a separate change
  await settled();
  await settled();
  expect(text.textContent).toBe('Table');
  text.textContent = 'Table';
  await settled();
  expect(text.textContent).toBe('Backgammon');
});
