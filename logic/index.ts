// The one door to the rules: every published object under its published name.

export { VeskCatalog } from './portal/catalog.ts';
export { VeskRules } from './portal/rules.ts';
