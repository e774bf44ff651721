/** One result of the workshop: a file or a folder below public/, and what it is made from. */
export interface Work {
  /** Below the repository's top folder. */
  to: string;
  /** The file below art/ that describes it; with all it imports it tells whether work is due. */
  from: string;
  make(to: string): unknown;
}
