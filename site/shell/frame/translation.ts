import { LANGS } from '../../../logic/base/languages.ts';
import { ready } from '../../base/dom.ts';
import { scope } from '../../base/scope.ts';
import { addFlagButton, togglePicker } from '../../texts/language-picker.ts';
import { chooseLanguage, flag, storeLanguage } from '../../texts/languages.ts';
import { compile, type Lookup } from '../../texts/lookup.ts';
import { translatePage } from '../../texts/translate-page.ts';

// All texts of the portal are written in Romanian. For other languages, this module translates the
// page in the browser. Choosing another language reloads the page.

const current = chooseLanguage();
document.documentElement.lang = current;
let lookup: Lookup | undefined;

// The dictionary is large and most players read Romanian, so it is loaded only if needed. The
// modules after this one wait for it, so that they can translate their texts from the start.
if (current !== 'ro') {
  try {
    const { readDictionary } = await import('../../texts/dictionary.ts');
    lookup = compile(await readDictionary(), LANGS.findIndex(({ id }) => id === current) - 1);
  } catch {
    // If the dictionary can't be loaded, the page stays in Romanian.
  }
}

function set(id: string): void {
  storeLanguage(id);
  location.reload();
}

/**
 * Returns the translation of a Romanian text. Texts that are already on the page are translated
 * automatically; this is for others, such as notifications and texts that consist of several parts.
 */
const t = (text: string): string => (text && lookup ? lookup.text(text) : text);

const picker = (): void => togglePicker(current, set, t);

const VeskI18n = {
  lang: (): string => current,
  langs: LANGS,
  set,
  picker,
  t,
  flag,
};

declare module '../../base/scope.ts' {
  interface PageScope {
    VeskI18n?: typeof VeskI18n;
  }
}
scope.VeskI18n = VeskI18n;

ready(() => {
  if (lookup) translatePage(lookup);
  // Pages with a top bar don't need this button: there, the settings window contains the language.
  if (!document.documentElement.hasAttribute('data-bar')) addFlagButton(current, picker);
});
