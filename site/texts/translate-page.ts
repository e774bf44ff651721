import type { Lookup } from './lookup.ts';

// Screens write Romanian. This puts the page's texts into the player's language where they
// stand, once for the whole page and then for whatever is added or changed.

const SKIP = new Set(['SCRIPT', 'STYLE', 'TEXTAREA', 'NOSCRIPT']);
const ATTRIBUTES = ['aria-label', 'title', 'placeholder', 'alt'];
const FORMATTING = new Set(['B', 'I', 'BR', 'STRONG', 'EM', 'SMALL']);

const leftAlone = (element: Element): boolean =>
  SKIP.has(element.tagName) || element.closest('[data-noi18n]') !== null;

export function translatePage(lookup: Lookup): void {
  /** What this batch of changes has handled: a second look would translate a translation. */
  const handled = new Set<Node>();

  const once = (node: Node): boolean => {
    if (handled.has(node)) return false;
    handled.add(node);
    return true;
  };

  function translateElement(element: Element): void {
    if (leftAlone(element) || !once(element)) return;
    for (const name of ATTRIBUTES) {
      const value = element.getAttribute(name);
      if (!value) continue;
      const translated = lookup.text(value);
      if (translated !== value) element.setAttribute(name, translated);
    }
    if (element instanceof HTMLInputElement && /^(button|submit)$/.test(element.type)) {
      const translated = lookup.text(element.value);
      if (translated !== element.value) element.value = translated;
    }
    if (!lookup.formatted) return;
    if (![...element.children].some(child => FORMATTING.has(child.tagName))) return;
    const translated = lookup.markup(element.innerHTML);
    if (translated !== undefined && translated !== element.innerHTML)
      element.innerHTML = translated;
  }

  function translateText(text: Text): void {
    const parent = text.parentElement;
    if (!parent || leftAlone(parent) || !once(text)) return;
    const translated = lookup.text(text.data);
    if (translated !== text.data) text.data = translated;
  }

  function walk(node: Node): void {
    if (node instanceof Text) translateText(node);
    if (!(node instanceof Element) || leftAlone(node)) return;
    translateElement(node);
    for (const element of [...node.querySelectorAll('*')]) translateElement(element);
    const texts: Text[] = [];
    const walker = document.createTreeWalker(node, NodeFilter.SHOW_TEXT);
    while (walker.nextNode()) texts.push(walker.currentNode as Text);
    for (const text of texts) translateText(text);
  }

  let title = '';
  function translateTitle(): void {
    if (!document.title || document.title === title) return;
    title = lookup.text(document.title);
    if (title !== document.title) document.title = title;
  }

  function translateChange({ type, target, addedNodes }: MutationRecord): void {
    if (type === 'characterData') translateText(target as Text);
    // With new children the element may have become a formatted sentence.
    else if (type === 'attributes' || (addedNodes.length && target.isConnected))
      translateElement(target as Element);
    for (const node of addedNodes) walk(node);
  }

  walk(document.body);
  translateTitle();
  const watch = new MutationObserver(changes => {
    handled.clear();
    for (const change of changes) translateChange(change);
    translateTitle();
    // Our own changes are no news.
    watch.takeRecords();
  });
  watch.observe(document.body, {
    subtree: true,
    childList: true,
    characterData: true,
    attributes: true,
    attributeFilter: ATTRIBUTES,
  });
}
