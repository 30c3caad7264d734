import { indexMorphCorpus, type MorphCorpus } from '@core/morphology/corpus/indexCorpus';
import { decodeText } from '@core/text/decodeText';

/** The bytes of a corpus's files; null for a side table that can't be had. */
export interface CorpusFiles {
  words: Uint8Array<ArrayBuffer>;
  syntax: Uint8Array<ArrayBuffer> | null;
  domains: Uint8Array<ArrayBuffer> | null;
}

export function readCorpus({ words, syntax, domains }: CorpusFiles): MorphCorpus {
  return indexMorphCorpus(parse(words), syntax && parse(syntax), domains && parse(domains));
}

function parse(bytes: Uint8Array) {
  return JSON.parse(decodeText(bytes));
}

/** What a message can hand over without copying it. */
export function buffersIn(value: unknown): ArrayBuffer[] {
  if (ArrayBuffer.isView(value)) return [value.buffer as ArrayBuffer];
  const isRecord = value && Object.getPrototypeOf(value) === Object.prototype;
  return isRecord ? Object.values(value).flatMap(buffersIn) : [];
}
