import { expect, test, vi } from 'vitest';
import { staging } from './staging.ts';

test('rummy: the button of a returned meld disappears, so a double click returns no other meld', () => {
  document.body.innerHTML = '<div id="sbPts"></div><div id="sbRows"></div><i id="sbClear"></i>';
  const returnToRack = vi.fn();
  const prepared = staging({
    box: document.body,
    looks: () => ({ name: '' }),
    sizes: [54],
    title: '',
    returnToRack,
    clear() {},
  });
  prepared.show(
    [
      [1, 2, 3],
      [4, 5, 6],
    ],
    '',
    true,
  );
  const [first, second] = document.querySelectorAll<HTMLElement>('#sbRows > button');
  first.click();
  expect(returnToRack).toHaveBeenLastCalledWith(0);
  prepared.show([[4, 5, 6]], '', true);
  expect([first.isConnected, second.isConnected]).toEqual([false, true]);
  second.click();
  expect(returnToRack).toHaveBeenCalledTimes(2);
  expect(returnToRack).toHaveBeenLastCalledWith(0);
});
