import { isPlainObject } from '@core/isPlainObject';
import * as v from 'valibot';

/** An object with these fields, and any others. Valibot's own would take an array for one. */
export function objectWith<Entries extends v.ObjectEntries>(entries: Entries) {
  const fields = v.looseObject(entries);
  return v.custom<v.InferInput<typeof fields>>(
    (value) => isPlainObject(value) && v.is(fields, value),
  );
}

/** An object whose keys are data: chapters, ids, dates. */
export function mapOf<Value>(schema: v.GenericSchema<Value, unknown>) {
  return v.custom<Record<string, Value>>(
    (map) => isPlainObject(map) && Object.values(map).every((value) => v.is(schema, value)),
  );
}

/** What is sound in a map, for whoever must not lose all of it to one odd value. */
export function soundValues<Value>(map: object, schema: v.GenericSchema<Value, unknown>) {
  const isSound = (entry: [string, unknown]): entry is [string, Value] => v.is(schema, entry[1]);
  return Object.fromEntries(Object.entries(map).filter(isSound));
}

/** A list whose records are not looked into, so that one odd record does not condemn the rest. */
export function listOfRecords<T = Record<string, unknown>>() {
  return v.custom<T[]>(
    (list) => Array.isArray(list) && (list.length === 0 || list.some(isPlainObject)),
  );
}

/** The ids of a collection. */
export const idList = v.custom<unknown[]>(
  (list) => Array.isArray(list) && (list.length === 0 || list.some((id) => typeof id === 'string')),
);

/** Records by chapter, with the switch that shows them. */
export function chapterLayer<T>() {
  return objectWith({ scopes: mapOf(listOfRecords<T>()) });
}
