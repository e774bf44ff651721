/** Changes fields of a record. Object.assign would take misspelt ones and wrong values as well. */
export const patch = <T extends object>(target: T, fields: Partial<T>): T =>
  Object.assign(target, fields);
