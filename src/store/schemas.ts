import { rowOf, type Schema as SchemaName, type Values } from '@contract/storedKeys';
import { isPlainObject } from '@core/isPlainObject';
import { oncePer } from '@core/oncePer';
import * as v from 'valibot';

type Schema<T = unknown> = v.GenericSchema<T, unknown>;

/** How to take the sound part of an object that fails its schema. */
const repairs = new WeakMap<Schema, (value: Record<string, unknown>) => unknown>();

/**
 * The same value when it is sound, and otherwise what is left without the odd entries of its maps:
 * one must not cost the user the others. Undefined when nothing is.
 */
export function soundPart<T>(schema: Schema<T>, value: unknown): T | undefined {
  if (v.is(schema, value)) return value;
  return isPlainObject(value) ? (repairs.get(schema)?.(value) as T | undefined) : undefined;
}

/** An object with these fields, and any others. Valibot's own would take an array for one. */
export function objectWith<Entries extends v.ObjectEntries>(entries: Entries) {
  const fields = v.looseObject(entries);
  const schema = v.custom<v.InferInput<typeof fields>>(
    (value) => isPlainObject(value) && v.is(fields, value),
  );
  repairs.set(schema, (value) => {
    const parts = Object.entries(entries).map(([name, field]) => [
      name,
      soundPart(field as Schema, value[name]),
    ]);
    const part = { ...value, ...Object.fromEntries(parts) };
    return v.is(schema, part) ? part : undefined;
  });
  return schema;
}

/** An object whose keys are data: chapters, ids, dates. */
export function mapOf<Value>(schema: Schema<Value>) {
  const map = v.custom<Record<string, Value>>(
    (map) => isPlainObject(map) && Object.values(map).every((value) => v.is(schema, value)),
  );
  repairs.set(map, (all) => {
    const parts = Object.entries(all).map(([key, value]) => [key, soundPart(schema, value)]);
    const sound = parts.filter(([, part]) => part !== undefined);
    return sound.length > 0 ? Object.fromEntries(sound) : undefined;
  });
  return map;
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

const WORDS: Record<keyof Values, Schema> = {
  text: v.string(),
  flag: v.picklist([0, 1]),
  number: v.number(),
  texts: v.array(v.string()),
  list: listOfRecords(),
  object: objectWith({}),
  mapOfTexts: mapOf(v.string()),
  mapOfNumbers: mapOf(v.number()),
  mapOfTextLists: mapOf(v.array(v.string())),
  mapOfObjects: mapOf(objectWith({})),
  mapOfLists: mapOf(listOfRecords()),
  mapOfMapsOfLists: mapOf(mapOf(listOfRecords())),
  record: objectWith({ id: v.union([v.string(), v.number()]) }),
  ids: idList,
};

const ownSchema = oncePer((words: Exclude<SchemaName, string>): Schema => {
  if (!isPlainObject(words)) return v.picklist(words);
  const fields = Object.entries(words).map(([name, field]) => [name, toSchema(field)]);
  return objectWith(Object.fromEntries(fields));
});

function toSchema(words: SchemaName): Schema {
  return typeof words === 'string' ? WORDS[words] : ownSchema(words);
}

/** Undefined where the key's row has none. */
export function schemaOf(key: string): Schema | undefined {
  const words = rowOf(key)?.schema;
  return words && toSchema(words);
}
