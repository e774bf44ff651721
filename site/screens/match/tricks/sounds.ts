/** The sounds of a trick table, by what happens there. */
export const SOUNDS = {
  start: 'deal',
  deal: 'deal',
  tap: 'chip',
  drop: 'flip',
  win2: 'check',
  win: 'win',
  lose: 'fold',
};
