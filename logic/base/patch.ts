/**
 * Assigns fields of an object with type checking: Object.assign would also accept misspelt names
 * and wrong types.
 */
export const patch = <T extends object>(target: T, fields: Partial<T>): T =>
  Object.assign(target, fields);
