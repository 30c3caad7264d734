/**
 * An indexed corpus as one file, which is read without parsing a word of it: the length of its head,
 * the head as JSON, then the typed arrays in the order in which the head lists them. Most need only a
 * byte or two for each number.
 */
import { decodeText } from '../../text/decodeText';
import type { MorphCorpus } from './indexCorpus';

/**
 * `steps` are the differences from each number to the next, `runs` the same in pairs: how many
 * numbers repeat the last one, and the step to the one after them.
 */
type Form = 'bytes' | 'steps' | 'runs' | 'shorts' | 'longs';

interface Head {
  corpus: object;
  arrays: { at: string[]; form: Form; length: number }[];
}

interface StoredArray {
  at: string[];
  form: Form;
  numbers: Uint8Array | Int16Array | Int32Array;
}

const STORED_AS = {
  bytes: Uint8Array,
  steps: Uint8Array,
  runs: Uint8Array,
  shorts: Int16Array,
  longs: Int32Array,
};
type Numbers = Uint8Array | Int32Array;
type Fields = Record<string, unknown>;

/** A typed array begins only at a multiple of its numbers' size. */
const aligned = (size: number) => Math.ceil(size / 4) * 4;

export function writeCorpus(corpus: MorphCorpus): Uint8Array {
  const arrays: { at: string[]; form: Form; stored: ArrayBufferView & { length: number } }[] = [];
  const withoutArrays = (fields: object, at: string[]): object =>
    Object.fromEntries(
      Object.entries(fields).flatMap(([name, value]) => {
        const place = [...at, name];
        if (!ArrayBuffer.isView(value))
          return [[name, isRecord(value) ? withoutArrays(value, place) : value]];
        arrays.push({ at: place, ...shorten(value as Numbers) });
        return [];
      }),
    );
  const head: Head = {
    corpus: withoutArrays(corpus, []),
    arrays: arrays.map(({ at, form, stored }) => ({ at, form, length: stored.length })),
  };

  const headBytes = new TextEncoder().encode(JSON.stringify(head));
  let end = 4 + aligned(headBytes.length);
  const file = new Uint8Array(
    arrays.reduce((size, { stored }) => size + aligned(stored.byteLength), end),
  );
  new Uint32Array(file.buffer, 0, 1)[0] = headBytes.length;
  file.set(headBytes, 4);
  for (const { stored } of arrays) {
    file.set(new Uint8Array(stored.buffer, stored.byteOffset, stored.byteLength), end);
    end += aligned(stored.byteLength);
  }
  return file;
}

function shorten(numbers: Numbers) {
  if (numbers instanceof Uint8Array) return { form: 'bytes', stored: numbers } as const;
  const steps = numbers.map((number, at) => number - (numbers[at - 1] ?? 0));
  if (steps.every((step) => step >= 0 && step < 256)) {
    const runs = toRuns(steps);
    return runs.length < steps.length
      ? ({ form: 'runs', stored: runs } as const)
      : ({ form: 'steps', stored: Uint8Array.from(steps) } as const);
  }
  if (numbers.every((number) => Math.abs(number) < 32_768))
    return { form: 'shorts', stored: Int16Array.from(numbers) } as const;
  return { form: 'longs', stored: numbers } as const;
}

function toRuns(steps: Int32Array): Uint8Array {
  const pairs: number[] = [];
  let repeats = 0;
  for (const [at, step] of steps.entries()) {
    if (step === 0 && repeats < 255 && at < steps.length - 1) {
      repeats += 1;
      continue;
    }
    pairs.push(repeats, step);
    repeats = 0;
  }
  return Uint8Array.from(pairs);
}

function fromRuns(pairs: Uint8Array): Int32Array {
  let length = 0;
  for (let at = 0; at < pairs.length; at += 2) length += (pairs[at] as number) + 1;
  const numbers = new Int32Array(length);
  let place = 0;
  let number = 0;
  for (let at = 0; at < pairs.length; at += 2) {
    for (let repeats = pairs[at] as number; repeats > 0; repeats--) numbers[place++] = number;
    number += pairs[at + 1] as number;
    numbers[place++] = number;
  }
  return numbers;
}

/** A file that was cut off fails. */
export function readCorpusFile(buffer: ArrayBuffer): MorphCorpus {
  const [headLength = 0] = new Uint32Array(buffer, 0, 1);
  const head = decodeText(new Uint8Array(buffer, 4, headLength));
  const { corpus, arrays }: Head = JSON.parse(head);
  let start = 4 + aligned(headLength);
  const stored = arrays.map(({ at, form, length }): StoredArray => {
    const numbers = new STORED_AS[form](buffer, start, length);
    start += aligned(numbers.byteLength);
    return { at, form, numbers };
  });
  const isSyntax = ({ at }: StoredArray) => at[0] === 'syn';
  addArrays(
    corpus,
    stored.filter((array) => !isSyntax(array)),
  );
  return withLateSyntax(corpus as MorphCorpus, stored.filter(isSyntax));
}

/**
 * The syntax is most of a corpus, and a word is shown without it, so its arrays are made when it is
 * first asked for. The file stays in memory until then.
 */
function withLateSyntax(corpus: MorphCorpus, arrays: StoredArray[]): MorphCorpus {
  const { syn, ...others } = corpus;
  if (!syn) return corpus;
  return {
    ...others,
    get syn() {
      addArrays({ syn }, arrays);
      arrays = [];
      return syn;
    },
  };
}

function addArrays(corpus: object, arrays: StoredArray[]): void {
  for (const { at, form, numbers } of arrays) {
    const owner = at
      .slice(0, -1)
      .reduce((fields, name) => fields[name] as Fields, corpus as Fields);
    owner[at.at(-1) as string] = lengthen(form, numbers);
  }
}

/** Into arrays of their own, so that the file need not stay in memory. */
function lengthen(form: Form, stored: Uint8Array | Int16Array | Int32Array): Numbers {
  if (form === 'bytes') return new Uint8Array(stored);
  if (form === 'runs') return fromRuns(stored as Uint8Array);
  const numbers = new Int32Array(stored);
  if (form === 'steps')
    for (let at = 1; at < numbers.length; at++)
      numbers[at] = (numbers[at] as number) + (numbers[at - 1] as number);
  return numbers;
}

function isRecord(value: unknown): value is object {
  return !!value && typeof value === 'object' && !Array.isArray(value);
}
