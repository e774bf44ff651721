import { byId, el, markup } from '../base/dom.ts';
import { drawing, type IconName } from '../base/icons.ts';
import { translated } from '../base/text.ts';
import { link } from './player.ts';
import styles from './provider-buttons.css?inline';
import { oauth, type Provider, signInFailed } from './providers.ts';

const PROVIDERS: { id: Provider; name: string; sign: IconName }[] = [
  { id: 'google', name: 'Google', sign: 'google-logo' },
  { id: 'facebook', name: 'Facebook', sign: 'facebook-logo' },
  { id: 'apple', name: 'Apple', sign: 'apple-logo' },
];

/**
 * Adds the buttons for those of Google, Facebook and Apple that the server offers. The caller sets
 * their size with the CSS variables `--soc-…`.
 */
export function socialButtons(
  into: Element,
  onError: (message: string) => void = signInFailed,
): HTMLElement | undefined {
  const offered = PROVIDERS.filter(({ id }) => link.auth[id]);
  if (link.mode === 'local' || offered.length === 0) return;
  if (!byId('vqSocCss')) document.head.append(el('style', { id: 'vqSocCss' }, styles));

  const words = translated('Continuă cu');
  const buttons = offered.map(({ id, name, sign }) => {
    const button = el(
      'button',
      { type: 'button', class: `button ${id}`, 'data-noi18n': '' },
      markup<SVGElement>(drawing(sign)),
      `${words} ${name}`,
    );
    button.addEventListener('click', () => {
      button.disabled = true;
      const enable = () => {
        button.disabled = false;
      };
      setTimeout(enable, 4000);
      oauth(id).catch(error => {
        enable();
        onError(error.message || 'Autentificare eșuată.');
      });
    });
    return button;
  });
  const box = el('div', { class: 'vqSoc' }, ...buttons, el('p', { class: 'or' }, 'sau'));
  into.append(box);
  return box;
}
