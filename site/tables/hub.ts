/** Passes news on to listeners; one that fails keeps them from nobody else. */
export class Hub<News> {
  private readonly listeners = new Map<keyof News, ((data: never) => void)[]>();

  on<E extends keyof News>(event: E, listener: (data: News[E]) => void): void {
    this.listeners.set(event, [...(this.listeners.get(event) ?? []), listener]);
  }

  emit<E extends keyof News>(event: E, data: News[E]): void {
    for (const listener of this.listeners.get(event) ?? []) {
      try {
        listener(data as never);
      } catch (error) {
        console.error(error);
      }
    }
  }
}
