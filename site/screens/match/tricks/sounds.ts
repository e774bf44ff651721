/** The sounds of trick games, by event. */
export const SOUNDS = {
  start: 'deal',
  deal: 'deal',
  tap: 'chip',
  drop: 'flip',
  win2: 'check',
  win: 'win',
  lose: 'fold',
};
