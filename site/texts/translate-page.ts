import type { Lookup } from './lookup.ts';

// All screens are written in Romanian. This module translates the whole page once, and then every
// text that is added or changed.

const SKIP = new Set(['SCRIPT', 'STYLE', 'TEXTAREA', 'NOSCRIPT']);
const ATTRIBUTES = ['aria-label', 'title', 'placeholder', 'alt'];
const FORMATTING = new Set(['B', 'I', 'BR', 'STRONG', 'EM', 'SMALL']);

const isUntranslated = (element: Element): boolean => element.closest('[data-noi18n]') !== null;
/**
 * Names of players aren't translated, except for "Jucător" (player), which replaces a missing name,
 * as in "★ Jucător" or "Jucător · ID 7".
 */
const MISSING_NAME = /^([★\s]*)(Jucător|JUCĂTOR)(?=\s*$| · ID \d+$)/;

export function translatePage(lookup: Lookup): void {
  /**
   * Nodes already translated in this batch of changes, so that no translation is translated again.
   */
  const handled = new Set<Node>();

  const once = (node: Node): boolean => {
    if (handled.has(node)) return false;
    handled.add(node);
    return true;
  };

  const translated = (text: string, element: Element): string =>
    isUntranslated(element)
      ? text.replace(MISSING_NAME, (_, signs, word) => signs + lookup.text(word))
      : lookup.text(text);

  function translateElement(element: Element): void {
    if (SKIP.has(element.tagName) || !once(element)) return;
    for (const name of ATTRIBUTES) {
      const value = element.getAttribute(name);
      if (!value) continue;
      const translation = translated(value, element);
      if (translation !== value) element.setAttribute(name, translation);
    }
    if (isUntranslated(element)) return;
    if (element instanceof HTMLInputElement && /^(button|submit)$/.test(element.type)) {
      const translation = lookup.text(element.value);
      if (translation !== element.value) element.value = translation;
    }
    if (!lookup.formatted) return;
    if (![...element.children].some(child => FORMATTING.has(child.tagName))) return;
    const translation = lookup.markup(element.innerHTML);
    if (translation !== undefined && translation !== element.innerHTML)
      element.innerHTML = translation;
  }

  function translateText(text: Text): void {
    const parent = text.parentElement;
    if (!parent || SKIP.has(parent.tagName) || !once(text)) return;
    const translation = translated(text.data, parent);
    if (translation !== text.data) text.data = translation;
  }

  function walk(node: Node): void {
    if (node instanceof Text) translateText(node);
    if (!(node instanceof Element) || SKIP.has(node.tagName)) return;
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
    // New children may turn an element into a formatted sentence, which is translated as a whole.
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
    // Keeps the observer from reporting the changes that the translation itself has just made.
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
