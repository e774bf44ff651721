const query = new URLSearchParams(location.search);
const embedded: Record<string, string> = query.get('embedded') === '1' ? { embedded: '1' } : {};

const page = (asked: Record<string, string>): string => {
  const text = String(new URLSearchParams({ ...asked, ...embedded }));
  return `../pokerro/index.html${text && `?${text}`}`;
};

/** Returns the address of a tournament table; without an id, that of the player's own table. */
export const tablePage = (table?: string): string =>
  page({ turneu: '1', ...(table && { masa: table }) });

export const ordinaryTables = (): string => page({});

export const goTo = (address: string): void => {
  location.href = address;
};
