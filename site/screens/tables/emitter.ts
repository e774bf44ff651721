/** An event emitter. An error in one listener doesn't keep the others from getting the event. */
export interface Emitter<Events> {
  on<E extends keyof Events>(event: E, listener: (data: Events[E]) => void): void;
  emit<E extends keyof Events>(event: E, data: Events[E]): void;
}

export function emitter<Events>(): Emitter<Events> {
  const listeners: { [E in keyof Events]?: ((data: Events[E]) => void)[] } = {};
  return {
    on(event, listener) {
      listeners[event] = [...(listeners[event] ?? []), listener];
    },
    emit(event, data) {
      for (const listener of listeners[event] ?? []) {
        try {
          listener(data);
        } catch (error) {
          console.error(error);
        }
      }
    },
  };
}
