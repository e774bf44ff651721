/** Hands news to whoever listens; one listener's fault does not keep it from the others. */
export interface Hub<Events> {
  on<E extends keyof Events>(event: E, listener: (data: Events[E]) => void): void;
  emit<E extends keyof Events>(event: E, data: Events[E]): void;
}

export function hub<Events>(): Hub<Events> {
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
