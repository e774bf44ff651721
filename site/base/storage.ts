// Device storage may be full, disabled or blocked inside another site's frame. Pages must work
// without it: a failed read returns no value, a failed write is ignored.

interface SafeStorage {
  read(key: string): string | null;
  write(key: string, text: string): void;
  remove(key: string): void;
  /** Returns the stored value; undefined if there is none or it isn't valid JSON. */
  readJson(key: string): unknown;
  writeJson(key: string, value: unknown): void;
}

function safeStorage(open: () => Storage): SafeStorage {
  const attempt = <T>(act: (storage: Storage) => T, otherwise: T): T => {
    try {
      return act(open());
    } catch {
      return otherwise;
    }
  };
  return {
    read: key => attempt(storage => storage.getItem(key), null),
    write: (key, text) => attempt(storage => storage.setItem(key, text), undefined),
    remove: key => attempt(storage => storage.removeItem(key), undefined),
    readJson: key =>
      attempt(storage => JSON.parse(storage.getItem(key) ?? 'null') ?? undefined, undefined),
    writeJson: (key, value) =>
      attempt(storage => storage.setItem(key, JSON.stringify(value)), undefined),
  };
}

/** Data that stays on the device. */
export const device = safeStorage(() => localStorage);
/** Data that is deleted when the browser tab is closed. */
export const tab = safeStorage(() => sessionStorage);

/** Returns the date in the device's time zone, for things that happen once a day. */
export function today(): string {
  const now = new Date();
  return `${now.getFullYear()}-${now.getMonth() + 1}-${now.getDate()}`;
}
