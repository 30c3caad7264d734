import { isPlainObject } from '@core/isPlainObject';

/**
 * Gives the record each of these fields in its default's type. Stored records come by sync and
 * import too, and may hold anything: one odd field must not bring down the screen that draws it.
 */
export function withFields<T extends object>(record: T, defaults: Partial<T>): T {
  const isOdd = ([name, fallback]: [string, unknown]) =>
    typeOf(record[name as keyof T]) !== typeOf(fallback);
  const odd = Object.entries(defaults).filter(isOdd);
  return odd.length > 0 ? { ...record, ...Object.fromEntries(odd) } : record;
}

/** As withFields, for a list; what is no record in it is left out. */
export function recordsWith<T extends object>(list: readonly T[], defaults: Partial<T>): T[] {
  return list.filter(isPlainObject).map((record) => withFields(record as T, defaults));
}

function typeOf(value: unknown): string {
  if (Array.isArray(value)) return 'list';
  return value === null ? 'null' : typeof value;
}
