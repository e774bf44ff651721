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

test('the page and its title are translated where they stand', () => {
  expect(document.getElementById('first')?.textContent).toBe('Table');
  expect(document.title).toBe('Table');
});

test.each([
  ['texts', '<p>Masă</p>', '<p>Table</p>'],
  ['labels', '<a title="Masă" href="#"></a>', '<a title="Table" href="#"></a>'],
  ['submit buttons', '<input type="submit" value="Masă">', '<input type="submit" value="Table">'],
  ['formatted sentences', '<p>Ai <b>5</b> credite.</p>', '<p><b>5</b> credits are yours.</p>'],
  ['unknown sentences word by word', '<p><b>Masă</b> ?</p>', '<p><b>Table</b> ?</p>'],
  ['nothing a player typed', '<textarea>Masă</textarea>', '<textarea>Masă</textarea>'],
  [
    'nothing marked to stay',
    '<p data-noi18n=""><b title="Masă">Masă</b></p>',
    '<p data-noi18n=""><b title="Masă">Masă</b></p>',
  ],
  [
    'whoever has no name',
    '<p data-noi18n=""><b title="Jucător">★ Jucător</b> Jucător Ion</p>',
    '<p data-noi18n=""><b title="Player">★ Player</b> Jucător Ion</p>',
  ],
])('what is added later: %s', async (_, romanian, english) => {
  const box = put(romanian);
  await settled();
  const input = box.querySelector('input');
  if (input) input.setAttribute('value', input.value);
  expect(box.innerHTML).toBe(english);
});

test('a translation that is itself a key is not translated again', async () => {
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
