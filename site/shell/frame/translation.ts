import { LANGS } from '../../../logic/base/languages.ts';
import { ready } from '../../base/dom.ts';
import { scope } from '../../base/scope.ts';
import { addFlagButton, togglePicker } from '../../texts/language-picker.ts';
import { chooseLanguage, flag, storeLanguage } from '../../texts/languages.ts';
import { compile, type Lookup } from '../../texts/lookup.ts';
import { translatePage } from '../../texts/translate-page.ts';

// Every text of the portal is written in Romanian; in another language the page is translated
// while it is shown. The language is fixed for the life of the page: a new choice reloads it.

const current = chooseLanguage();
document.documentElement.lang = current;
let lookup: Lookup | undefined;

// The dictionary is heavy, and most players read Romanian. The modules after this one wait for it,
// so that they can translate from their first word on.
if (current !== 'ro') {
  try {
    const { readDictionary } = await import('../../texts/dictionary.ts');
    lookup = compile(await readDictionary(), LANGS.findIndex(({ id }) => id === current) - 1);
  } catch {
    // A page in Romanian is better than none.
  }
}

function set(id: string): void {
  storeLanguage(id);
  location.reload();
}

/** For texts that the page's translation does not reach, such as phone notices. */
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
  // The top bar has a button of its own for the language.
  if (!document.documentElement.hasAttribute('data-bar')) addFlagButton(current, picker);
});
