/** A generated file or folder, and the sources it is made from. */
export interface Work {
  /** Path relative to the repository's top folder. */
  to: string;
  /** Source files, relative to art/. A change in them or in their imports makes the result due. */
  from: string | string[];
  make(to: string): unknown;
}
