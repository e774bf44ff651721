const COLOURS = ['#2f6bd8', '#7a35b8', '#c0304e', '#168a6a', '#c8781c', '#2a93b0'];

/** Each seat's medal has its colour: who sits where is seen at a glance. */
export const enamel = (seat: number): string => COLOURS[seat % COLOURS.length];
