import type { Account, AccountSettings } from '../../logic/portal/account.ts';
import { byId, el, need } from '../base/dom.ts';
import { translatedWithEmoji } from '../base/emoji.ts';
import { restartAnimation } from '../base/motion.ts';
import { chooseLanguage } from '../texts/languages.ts';
import { callServer } from './api.ts';

type Choice = Pick<AccountSettings, 'lang' | 'notify' | 'hideProfile'>;

/** The account as it was last loaded, and settings that the player hasn't saved yet. */
export const state = {
  account: undefined as Account | undefined,
  unsaved: undefined as AccountSettings | undefined,
};

export const account = (): Account => state.account!;
export const settings = (): AccountSettings => state.unsaved ?? account().settings;

const CHOICES = ['lang', 'notify', 'hideProfile'] as const;

export const isChanged = (): boolean =>
  state.unsaved !== undefined &&
  CHOICES.some(key => state.unsaved![key] !== account().settings[key]);

export function choose(choice: Partial<Choice>): void {
  state.unsaved = { ...settings(), ...choice };
  redraw();
}

let draw = () => {};
export const redraw = (): void => draw();
export const onRedraw = (run: () => void): void => {
  draw = run;
};

/** Covers the page with a message. If `again` is given, the message has a button that calls it. */
export function coverPage(text: string, again?: () => void): void {
  const wait = need('wait');
  const press = () => {
    wait.replaceChildren('Se încarcă…');
    again?.();
  };
  const button = again && el('button', { class: 'button', onClick: press }, 'ÎNCEARCĂ DIN NOU');
  wait.replaceChildren(text, ...(button ? [button] : []));
  wait.hidden = false;
}

/**
 * Loads the account. With `quiet`, unsaved settings are kept and an error doesn't cover the page.
 */
export async function loadAccount(quiet = false): Promise<void> {
  try {
    const account = await callServer('GET /api/account');
    // The language chosen on this device applies here, not the one stored with the account.
    account.settings.lang = chooseLanguage();
    state.account = account;
    if (!quiet) state.unsaved = undefined;
    need('wait').hidden = true;
    redraw();
  } catch (error) {
    if (quiet) showToast((error as Error).message, true);
    else coverPage((error as Error).message, () => void loadAccount());
  }
}

let leaving: ReturnType<typeof setTimeout> | undefined;

/** Shows a short message at the bottom of the page for a few seconds. */
export function showToast(text: string, bad = false): void {
  const line = need('toast');
  clearTimeout(leaving);
  line.replaceChildren(...translatedWithEmoji(text));
  line.hidden = false;
  line.classList.toggle('bad', bad);
  restartAnimation(line, 'on');
  leaving = setTimeout(() => {
    line.hidden = true;
  }, 2600);
}

/**
 * Disables the button and runs its action. If that fails, shows the error and enables the button.
 */
export async function runWithButton(
  button: HTMLButtonElement,
  run: () => Promise<void>,
): Promise<void> {
  button.disabled = true;
  try {
    await run();
  } catch (error) {
    showToast((error as Error).message, true);
    button.disabled = false;
  }
}

export const isDialogOpen = (): boolean => byId('modal')?.classList.contains('on') === true;
