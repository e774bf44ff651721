import { rest } from './rest.ts';

/** Where a game is played: what stands there, and its operations by name. */
export interface Play {
  // biome-ignore lint/suspicious/noExplicitAny: each screen knows its own game's replies
  state(): Promise<any>;
  // biome-ignore lint/suspicious/noExplicitAny: as above
  act(operation: string, request?: object): Promise<any>;
}

export const onServer = (path: string): Play => ({
  state: () => rest('GET', `/api/${path}/state`),
  act: (operation, request = {}) =>
    rest('POST', `/api/${path}/${operation}`, request, { queue: true }),
});
