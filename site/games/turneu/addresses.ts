const query = new URLSearchParams(location.search);
const embedded: Record<string, string> = query.get('embedded') === '1' ? { embedded: '1' } : {};

const page = (asked: Record<string, string>): string => {
  const text = String(new URLSearchParams({ ...asked, ...embedded }));
  return `../pokerro/index.html${text && `?${text}`}`;
};

/** Where the tournament is played; without a table it finds the player's own. */
export const tablePage = (table?: string): string =>
  page({ turneu: '1', ...(table && { masa: table }) });

export const ordinaryTables = (): string => page({});

export const goTo = (address: string): void => {
  location.href = address;
};
