import type { Store } from './store.ts';

/** A key-value store for single values, such as the settings. */
export interface KeyValues {
  read(name: string): unknown;
  write(name: string, value: unknown): void;
}

export function openKeyValues(store: Store): KeyValues {
  return {
    read(name) {
      const row = store.get<{ value: string }>('SELECT value FROM facts WHERE name = ?', name);
      return row && JSON.parse(row.value);
    },
    write(name, value) {
      store.run(
        'INSERT INTO facts VALUES (?, ?) ON CONFLICT DO UPDATE SET value = excluded.value',
        name,
        JSON.stringify(value),
      );
    },
  };
}
