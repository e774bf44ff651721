/**
 * An error whose message is shown to the player; any other thrown error is a bug. `code` identifies
 * the error for the client, `status` is the HTTP status of the reply.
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

/**
 * Thrown when a slot or single-player casino game rejects an action: a short code for the client,
 * and a message for the player.
 */
export class GameError extends Refusal {
  constructor(code: string, message = code) {
    super(message, 400, code);
    this.name = 'GameError';
  }
}

/** Rejects the current action by throwing a `GameError`. */
export function deny(code: string, message: string): never {
  throw new GameError(code, message);
}
