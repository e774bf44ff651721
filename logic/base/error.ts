/** A refusal: a short code for the page, a Romanian sentence for the player. */
export class GameError extends Error {
  readonly code: string;

  constructor(code: string, message = code) {
    super(message);
    this.name = 'GameError';
    this.code = code;
  }
}

/** Refuses by throwing: nothing after it happens. */
export function deny(code: string, message: string): never {
  throw new GameError(code, message);
}
