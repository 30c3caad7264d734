import { rowOf, type Values, type Schema as Words } from '@contract/storedKeys';
import { isPlainObject } from '@core/isPlainObject';
import { oncePer } from '@core/oncePer';
import * as v from 'valibot';
import { parseJSON } from '@/utils/parseJSON';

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

/** Valibot's own would take an array for an object. */
function objectWith(fields: Record<string, Schema>): Schema {
  const known = v.looseObject(fields);
  const schema = v.custom((value) => isPlainObject(value) && v.is(known, value));
  repairs.set(schema, (value) => {
    const parts = Object.entries(fields).map(([name, field]) => [
      name,
      soundPart(field, value[name]),
    ]);
    const part = { ...value, ...Object.fromEntries(parts) };
    return v.is(schema, part) ? part : undefined;
  });
  return schema;
}

/** An object whose keys are data: chapters, ids, dates. */
function mapOf(schema: Schema): Schema {
  const map = v.custom(
    (map) => isPlainObject(map) && Object.values(map).every((value) => v.is(schema, value)),
  );
  repairs.set(map, (all) => {
    const parts = Object.entries(all).map(([key, value]) => [key, soundPart(schema, value)]);
    const sound = parts.filter(([, part]) => part !== undefined);
    return sound.length > 0 ? Object.fromEntries(sound) : undefined;
  });
  return map;
}

/** One odd entry does not condemn the rest. */
function listWith(isSound: (entry: unknown) => boolean): Schema {
  return v.custom((list) => Array.isArray(list) && (list.length === 0 || list.some(isSound)));
}

const object = objectWith({});
const list = listWith(isPlainObject);
const texts = v.array(v.string());

const SCHEMAS: Record<keyof Values, Schema> = {
  text: v.string(),
  flag: v.boolean(),
  number: v.number(),
  texts,
  list,
  object,
  mapOfTexts: mapOf(v.string()),
  mapOfNumbers: mapOf(v.number()),
  mapOfPoints: mapOf(v.object({ x: v.number(), y: v.number() })),
  mapOfTextLists: mapOf(texts),
  mapOfObjects: mapOf(object),
  mapOfLists: mapOf(list),
  mapOfMapsOfLists: mapOf(mapOf(list)),
  record: objectWith({ id: v.union([v.string(), v.number()]) }),
  ids: listWith((id) => typeof id === 'string'),
};

const ownSchema = oncePer((words: Exclude<Words, string>): Schema => {
  if (!isPlainObject(words)) return v.picklist(words);
  const fields = Object.entries(words).map(([name, field]) => [name, toSchema(field)]);
  return objectWith(Object.fromEntries(fields));
});

function toSchema(words: Words): Schema {
  return typeof words === 'string' ? SCHEMAS[words] : ownSchema(words);
}

/** Undefined where the key's row has none. */
export function schemaOf(key: string): Schema | undefined {
  const words = rowOf(key)?.schema;
  return words && toSchema(words);
}

interface Format {
  /** Undefined for a text that is none of this format. */
  parse(text: string): unknown;
  stringify(value: unknown): string;
}

const PLAIN_TEXT: Format = {
  // What a crash leaves of a file may be as long as before, and empty.
  parse: (text) => (text.includes('\0') ? undefined : text),
  stringify: String,
};
const FLAG: Format = {
  parse: (text) => (text === '1' || text === '0' ? text === '1' : undefined),
  stringify: (isOn) => (isOn ? '1' : '0'),
};
const AS_JSON: Format = { parse: parseJSON, stringify: JSON.stringify };

/** How a key's value is written. */
export function formatOf(key: string): Format {
  const words = rowOf(key)?.schema;
  if (words === 'flag') return FLAG;
  return words === 'text' || Array.isArray(words) ? PLAIN_TEXT : AS_JSON;
}
