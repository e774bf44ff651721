import { byId, need } from '../../base/dom.ts';

/** A press on one button is a press on another, which does what it does at that moment. */
export const standFor = (id: string, other: string): void =>
  need(id).addEventListener('click', () => byId(other)?.click());
