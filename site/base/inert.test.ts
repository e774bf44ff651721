import { expect, test } from 'vitest';
import { makeInertUnder } from './inert.ts';

test('elements covered by two windows stay inert until both are closed', () => {
  document.body.innerHTML =
    '<header class="bar"></header><main></main><p role="status"></p><div id="list"></div><div id="window"></div><nav></nav>';
  const inert = () =>
    [...document.body.children]
      .filter(each => (each as HTMLElement).inert)
      .map(each => each.tagName);
  const list = makeInertUnder(document.getElementById('list')!, '.bar');
  expect(inert()).toEqual(['MAIN']);
  const window = makeInertUnder(document.getElementById('window')!);
  expect(inert()).toEqual(['HEADER', 'MAIN', 'DIV']);
  list();
  expect(inert()).toEqual(['HEADER', 'MAIN', 'DIV']);
  window();
  expect(inert()).toEqual([]);
});
