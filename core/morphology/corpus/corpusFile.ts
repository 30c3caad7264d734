/**
 * An indexed corpus as one file, which is read without parsing a word of it: the length of its head,
 * the head as JSON, then the typed arrays in the order in which the head lists them.
 */
import type { MorphCorpus } from './indexCorpus';

interface Head {
  corpus: object;
  arrays: { at: string[]; kind: ArrayKind; length: number }[];
}

const KINDS = { Int32Array, Uint8Array };
type ArrayKind = keyof typeof KINDS;
type AnyArray = InstanceType<(typeof KINDS)[ArrayKind]>;
type Fields = Record<string, unknown>;

/** A typed array begins only at a multiple of its numbers' size. */
const aligned = (size: number) => Math.ceil(size / 4) * 4;

export function writeCorpus(corpus: MorphCorpus): Uint8Array {
  const arrays: { at: string[]; array: AnyArray }[] = [];
  const withoutArrays = (fields: object, at: string[]): object =>
    Object.fromEntries(
      Object.entries(fields).flatMap(([name, value]) => {
        const place = [...at, name];
        if (!ArrayBuffer.isView(value))
          return [[name, isRecord(value) ? withoutArrays(value, place) : value]];
        arrays.push({ at: place, array: value as AnyArray });
        return [];
      }),
    );
  const head: Head = {
    corpus: withoutArrays(corpus, []),
    arrays: arrays.map(({ at, array }) => ({
      at,
      kind: array.constructor.name as ArrayKind,
      length: array.length,
    })),
  };

  const headBytes = new TextEncoder().encode(JSON.stringify(head));
  let end = 4 + aligned(headBytes.length);
  const file = new Uint8Array(
    arrays.reduce((size, { array }) => size + aligned(array.byteLength), end),
  );
  new Uint32Array(file.buffer, 0, 1)[0] = headBytes.length;
  file.set(headBytes, 4);
  for (const { array } of arrays) {
    file.set(new Uint8Array(array.buffer, array.byteOffset, array.byteLength), end);
    end += aligned(array.byteLength);
  }
  return file;
}

/** The corpus goes on using the buffer. A file that was cut off fails. */
export function readCorpusFile(buffer: ArrayBuffer): MorphCorpus {
  const [headLength = 0] = new Uint32Array(buffer, 0, 1);
  const head = new TextDecoder().decode(new Uint8Array(buffer, 4, headLength));
  const { corpus, arrays }: Head = JSON.parse(head);
  let start = 4 + aligned(headLength);
  for (const { at, kind, length } of arrays) {
    const array = new KINDS[kind](buffer, start, length);
    const owner = at
      .slice(0, -1)
      .reduce((fields, name) => fields[name] as Fields, corpus as Fields);
    owner[at.at(-1) as string] = array;
    start += aligned(array.byteLength);
  }
  return corpus as MorphCorpus;
}

function isRecord(value: unknown): value is object {
  return !!value && typeof value === 'object' && !Array.isArray(value);
}
