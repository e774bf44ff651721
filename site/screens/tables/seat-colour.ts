const COLOURS = ['#2f6bd8', '#7a35b8', '#c0304e', '#168a6a', '#c8781c', '#2a93b0'];

/** Returns the colour of a seat's avatar, by which players can be told apart quickly. */
export const seatColour = (seat: number): string => COLOURS[seat % COLOURS.length];
