import { el } from '../base/dom.ts';
import { HOST_SITE } from '../base/host.ts';
import { scope } from '../base/scope.ts';

// Tournament pages that are opened on the host site's domain show that site's menu bar.

const STYLE = `
#dvoBar { display: block; min-height: 84px; background: #09080b }
@media (max-width: 860px) { #dvoBar { min-height: 112px } }`;

const isOnHostSite = (): boolean =>
  scope.VQWeb !== undefined &&
  !scope.VQWeb.inApp() &&
  !scope.VQWeb.frame &&
  location.hostname === new URL(HOST_SITE).hostname &&
  'attachShadow' in Element.prototype;

async function fetchBar(): Promise<string> {
  const reply = await fetch('/?dvo_bara=1', { credentials: 'omit' });
  const text = reply.ok ? await reply.text() : '';
  return text.includes('site-header') ? text : '';
}

async function showBar(): Promise<void> {
  // Reserves the space for the bar before it has loaded, so that the page doesn't jump.
  const bar = el('div', { id: 'dvoBar' });
  document.head.append(el('style', {}, STYLE));
  document.body.prepend(bar);
  const text = await fetchBar().catch(() => '');
  if (!text) {
    bar.remove();
    return;
  }
  const template = document.createElement('template');
  template.innerHTML = text;
  // Fonts can't be loaded inside a shadow root, so their style sheets move to the page's head.
  for (const link of template.content.querySelectorAll('link[data-doc]')) {
    link.remove();
    document.head.append(el('link', { rel: 'stylesheet', href: link.getAttribute('href') }));
  }
  bar.attachShadow({ mode: 'open' }).append(template.content);
  bar.style.minHeight = '0';
}

if (isOnHostSite()) void showBar();
