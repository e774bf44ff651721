import { expect, test } from 'vitest';
import { pages } from './list.ts';
import type { Page } from './markup/page.ts';

// The top bar finds, moves and restyles elements of game pages by id and class. A page that lacks
// one of them looks right until the top bar has loaded.

const BAR = 'site/shell/bar.ts';
const withBar = pages.filter(page => page.scripts.includes(BAR) && page.file !== 'index.html');

const CLOSING = /^(ÎNAPOI LA JOC|ÎNCHIDE|OK|NU|ANULEAZĂ|ÎNAPOI|RENUNȚĂ)$/i;

function missing({ body, scripts }: Page): string[] {
  const markup = `<main id="stage">${body}</main>`;
  const parsed = new DOMParser().parseFromString(markup, 'text/html');
  const stage = parsed.getElementById('stage')!;
  const has = (selector: string) => stage.querySelector(selector) !== null;
  const wrong: string[] = [];
  const expectThat = (ok: boolean, complaint: string) => {
    if (!ok) wrong.push(complaint);
  };

  const ids = [...stage.querySelectorAll('[id]')].map(each => each.id);
  expectThat(new Set(ids).size === ids.length, 'an id stands twice');
  expectThat(has('#btnHome'), 'no btnHome');

  if (has('header.topbar')) {
    expectThat(has(':scope > header.topbar > #btnHome'), 'btnHome is no child of the top bar');
    expectThat(has('header.topbar > .credit'), 'the top bar has no credit');
  } else {
    expectThat(has(':scope > .abs.credit'), 'no credit plate on the stage');
    expectThat(has(':scope > .abs.level .lvlMain > .lvlTitle'), 'no level plate with its title');
    const home = stage.querySelector<HTMLElement>('#btnHome');
    expectThat(Number.parseFloat(home?.style.left ?? '') >= 0, 'btnHome has no place of its own');
  }
  if (has('#lobby')) {
    expectThat(has('#lobby #tables'), 'the table list has no tables');
    expectThat(has('#toast'), 'no toast to say that a stake was refused');
    const order = scripts.indexOf('site/shell/social.ts');
    expectThat(order >= 0 && order < scripts.indexOf(BAR), 'no social layer for its chat');
  }

  // A match's result window needs no closing button: its buttons lead to the next match or table.
  const others = ':not(#lobby, #result, .gfull)';
  for (const window of stage.querySelectorAll(`.overlay[role="dialog"]${others}`)) {
    const buttons = [...window.querySelectorAll('button')];
    const closes = buttons.some(
      button => /close$/i.test(button.id) || CLOSING.test(button.textContent?.trim() ?? ''),
    );
    expectThat(window.querySelector(':scope > .panel') !== null, `${window.id} has no panel`);
    expectThat(closes || buttons.length <= 1, `${window.id} has no closing button`);
  }
  return wrong;
}

test('every game page has the elements that the top bar needs', () => {
  expect(withBar.length).toBeGreaterThan(0);
  const faults = withBar.map(page => [page.file, missing(page)] as const);
  expect(Object.fromEntries(faults.filter(([, wrong]) => wrong.length > 0))).toEqual({});
});

test('the script of the account window runs directly before that of the top bar', () => {
  for (const { file, scripts } of withBar) {
    const at = scripts.indexOf(BAR);
    expect([file, scripts[at - 1]]).toEqual([file, 'site/shell/account.ts']);
  }
});
