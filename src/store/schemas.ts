import { rowOf, type Values, type Schema as Words } from '@contract/storedKeys';
import { isPlainObject } from '@core/isPlainObject';
import { oncePer } from '@core/oncePer';
import { parseJSON } from '@/utils/parseJSON';

/** Plain functions: the page's start loads them all, and has no other use for a library of schemas. */
export interface Schema {
  isSound(value: unknown): boolean;
  /** What is left of an object without its odd entries; undefined when nothing is. */
  repair?(value: Record<string, unknown>): unknown;
}

/**
 * The same value when it is sound, and otherwise what is left without the odd entries of its maps:
 * one must not cost the user the others. Undefined when nothing is.
 */
export function soundPart(schema: Schema, value: unknown): unknown {
  if (schema.isSound(value)) return value;
  return isPlainObject(value) ? schema.repair?.(value) : undefined;
}

/** An object with these fields, and any others. */
function objectWith(fields: Record<string, Schema>): Schema {
  const all = Object.entries(fields);
  const isSound = (value: unknown) =>
    isPlainObject(value) && all.every(([name, field]) => field.isSound(value[name]));
  return {
    isSound,
    repair(value) {
      const parts = all.map(([name, field]) => [name, soundPart(field, value[name])]);
      const part = { ...value, ...Object.fromEntries(parts) };
      return isSound(part) ? part : undefined;
    },
  };
}

/** An object whose keys are data: chapters, ids, dates. */
function mapOf(entry: Schema): Schema {
  return {
    isSound: (map) => isPlainObject(map) && Object.values(map).every(entry.isSound),
    repair(map) {
      const parts = Object.entries(map).map(([key, value]) => [key, soundPart(entry, value)]);
      const sound = parts.filter(([, part]) => part !== undefined);
      return sound.length > 0 ? Object.fromEntries(sound) : undefined;
    },
  };
}

/** One odd entry does not condemn the rest. */
function listWith(isSound: (entry: unknown) => boolean): Schema {
  return {
    isSound: (list) => Array.isArray(list) && (list.length === 0 || list.some(isSound)),
  };
}

const isText = (value: unknown) => typeof value === 'string';
const isNumber = (value: unknown) => typeof value === 'number';

const text = { isSound: isText };
const number = { isSound: isNumber };
const texts = { isSound: (list: unknown) => Array.isArray(list) && list.every(isText) };
const object = { isSound: isPlainObject };
const list = listWith(isPlainObject);

const SCHEMAS: Record<keyof Values, Schema> = {
  text,
  flag: { isSound: (value) => typeof value === 'boolean' },
  number,
  texts,
  list,
  object,
  mapOfTexts: mapOf(text),
  mapOfNumbers: mapOf(number),
  mapOfPoints: mapOf(objectWith({ x: number, y: number })),
  mapOfTextLists: mapOf(texts),
  mapOfObjects: mapOf(object),
  mapOfLists: mapOf(list),
  mapOfMapsOfLists: mapOf(mapOf(list)),
  record: objectWith({ id: { isSound: (id) => isText(id) || isNumber(id) } }),
  ids: listWith(isText),
};

const ownSchema = oncePer((words: Exclude<Words, string>): Schema => {
  if (!isPlainObject(words)) return { isSound: (value) => words.some((one) => one === value) };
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
