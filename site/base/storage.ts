// Device storage may be full, switched off or out of reach inside a foreign frame. Nothing on a
// page may stop because of that: a failed read counts as nothing stored, a failed write is lost.

interface Drawer {
  read(key: string): string | null;
  write(key: string, text: string): void;
  remove(key: string): void;
  /** The stored value, or undefined when there is none or it cannot be read. */
  readJson(key: string): unknown;
  writeJson(key: string, value: unknown): void;
}

function drawer(open: () => Storage): Drawer {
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

/** Kept on the device. */
export const device = drawer(() => localStorage);
/** Kept as long as the browser tab is open. */
export const tab = drawer(() => sessionStorage);

/** The device's date, for what happens once a day. */
export function today(): string {
  const now = new Date();
  return `${now.getFullYear()}-${now.getMonth() + 1}-${now.getDate()}`;
}
