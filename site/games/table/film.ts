import type { Board } from '../../../logic/boards/backgammon/board.ts';

export interface Scene {
  board: Board;
  /** How long this board is shown before the next scene. */
  ms: number;
  /** Called when the scene is shown, for example to play a sound. */
  cue?(): void;
}

/** Shows another player's moves one after the other, so that the viewer can follow them. */
export function film(show: (board: Board) => void, done: () => void) {
  let timer: ReturnType<typeof setTimeout> | undefined;
  const play = ([scene, ...rest]: Scene[]) => {
    timer = undefined;
    if (!scene) return done();
    show(scene.board);
    scene.cue?.();
    timer = setTimeout(() => play(rest), scene.ms);
  };
  const stop = () => {
    clearTimeout(timer);
    timer = undefined;
  };
  return {
    running: (): boolean => timer !== undefined,
    stop,
    play(scenes: Scene[]) {
      stop();
      play(scenes);
    },
  };
}
