/** One result of the workshop: a file or a folder below public/, and what it is made from. */
export interface Work {
  /** Below the repository's top folder. */
  to: string;
  /** The files below art/ that describe it; with all they import they tell whether work is due. */
  from: string | string[];
  make(to: string): unknown;
}
