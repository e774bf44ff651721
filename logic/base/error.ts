/**
 * A sentence for the player; whatever else is thrown is a fault of ours. `code` is for the page, and
 * `status` for whoever answers a call with it.
 */
export class Refusal extends Error {
  readonly status: number;
  readonly code: string | undefined;

  constructor(message: string, status = 400, code?: string) {
    super(message);
    this.status = status;
    this.code = code;
  }
}

/** How the games of the house refuse: by a short code, and a sentence. */
export class GameError extends Refusal {
  constructor(code: string, message = code) {
    super(message, 400, code);
    this.name = 'GameError';
  }
}

/** Refuses by throwing: nothing after it happens. */
export function deny(code: string, message: string): never {
  throw new GameError(code, message);
}
