import './notices.css';
import { byId, el, markup } from '../base/dom.ts';
import { icon } from '../base/icons.ts';
import { followAction, REACTION_MS } from '../base/noticed.ts';
import { initial } from '../base/text.ts';

/**
 * Returns the `about` key for notices about a friend. A new notice replaces an older one with the
 * same key.
 */
export const friendNoticeKey = ({ from, name }: { from?: number; name: string }): string =>
  `friend ${from ?? encodeURIComponent(name)}`;

export interface NoticeButton {
  text: string;
  href?: string;
  onClick?: () => void;
  gold?: boolean;
}

interface NoticeContent {
  label?: string;
  name?: string;
  /** The body as HTML. Names and texts of other players must be escaped. */
  html?: string;
  buttons?: NoticeButton[];
  /** How long the notice stays, in milliseconds. */
  ms?: number;
  color?: string;
  /** Shows the notice in one line over the top bar, so that it doesn't cover the game. */
  brief?: boolean;
  /** Key for the subject of the notice. A new notice replaces an older one with the same key. */
  about?: string;
}

/** For each place in the list: whether the player can have noticed which notice is there now. */
const places = [followAction(), followAction(), followAction()];
/** The visible notices, from top to bottom. */
let shown: Element[] = [];

/** Lets notices that have just appeared or moved ignore presses for a moment. */
function followChange(list: HTMLElement): void {
  const now = [...list.children].filter(notice => getComputedStyle(notice).display !== 'none');
  for (const [i, place] of places.entries()) if (now[i] !== shown[i]) place.pause(REACTION_MS);
  shown = now;
}

/** Shows a notice at the top of the page; returns a function that closes it. */
export function showNotice(notice: NoticeContent): () => void {
  const {
    label,
    name,
    html = '',
    buttons = [],
    ms = 7000,
    color = '#5cff8a',
    about,
    brief,
  } = notice;
  const sign = name === undefined ? '✓' : initial(name);
  let timer: ReturnType<typeof setTimeout> | undefined;
  const close = () => {
    clearTimeout(timer);
    box.classList.add('leaving');
    setTimeout(() => {
      if (!box.isConnected) return; // a newer notice has already replaced this one
      box.remove();
      followChange(list); // the notice below moves into this place
    }, 400);
  };

  const box = el(
    'aside',
    {
      class: brief ? 'notice brief' : 'notice',
      'data-about': about,
      style: `--accent: ${color}; --stay: ${ms}ms`,
    },
    el('span', { class: 'avatar', 'data-noi18n': '', 'aria-hidden': 'true' }, sign),
    el('div', {}, label && el('p', { class: 'label' }, label), markup(`<p>${html}</p>`)),
    el('button', { class: 'round close', 'aria-label': 'Închide', onclick: close }, icon('x')),
    buttons.length > 0 && el('div', { class: 'choices' }, ...buttons.map(b => choice(b, close))),
  );
  const list = container();
  if (about) list.querySelector(`[data-about="${about}"]`)?.remove();
  list.append(box);
  while (list.children.length > places.length) list.firstElementChild?.remove();
  followChange(list);
  timer = setTimeout(close, ms);
  return close;
}

/** Removes notices at once, without fading them out. */
export function removeNotices(notices: Element[]): void {
  for (const notice of notices) notice.remove();
  followChange(container()); // other notices move up, and hidden ones appear
}

function choice({ text, href, onClick, gold }: NoticeButton, close: () => void): HTMLElement {
  const look = `button small ${gold ? 'gold' : 'alt'}`;
  if (href && !onClick) return el('a', { class: look, href, onclick: close }, text);
  const button = el('button', { class: look }, text);
  const press = () => {
    onClick?.();
    close();
  };
  // While the notice fades out, a double tap must not accept an invitation again.
  button.addEventListener('click', press, { once: true });
  return button;
}

function container(): HTMLElement {
  const known = byId('vqFriendToasts');
  if (known) return known;
  const made = el('div', { id: 'vqFriendToasts', role: 'status', 'aria-live': 'polite' });
  // Notices appear over the game and move by themselves. A press that began before the player could
  // notice this was meant for the game or for another notice.
  made.addEventListener(
    'click',
    event => {
      const pressed = shown.findIndex(notice => notice.contains(event.target as Element));
      if (places[pressed]?.isNoticed(event.timeStamp)) return;
      event.preventDefault();
      event.stopPropagation();
    },
    { capture: true },
  );
  document.body.append(made);
  return made;
}
