/** The files of the Bible's search, which the content build makes so that no page has to. */
import { packArrays, unpackArrays } from '../packedArrays';
import type { Steps } from '../steps';
import { decodeText } from '../text/decodeText';
import { createTextBytes, readTextBytes, type TextBytes } from '../text/textBytes';
import { buildWordTable } from '../text/wordTable';
import type { WordIndex } from './wordIndex';

export const SEARCH_FOLDER = '/data/bible-search/';
export const versionFile = (version: string) => `${SEARCH_FOLDER}${version}.bin`;
export const SUBJECTS_FILE = `${SEARCH_FOLDER}subjects.bin`;

interface SearchedVersion {
  index: WordIndex;
  /** By the number of the verse. */
  texts: TextBytes;
}

/** A version of which only the words are searched has no texts. */
export function packVersion(index: WordIndex, texts: readonly string[]): Uint8Array {
  return packArrays({ ...packWords(index), ...packTexts(texts) });
}

export function* readVersion(file: Uint8Array): Steps<SearchedVersion> {
  const arrays = unpackArrays<PackedWords & PackedTexts>(file);
  return { index: yield* readWords(arrays), texts: readTexts(arrays) };
}

type PackedTexts = ReturnType<typeof packTexts>;

export function packTexts(texts: readonly string[]) {
  const packed = createTextBytes();
  for (const text of texts) packed.add(text);
  const { bytes, starts } = packed.finish().packed;
  return { textBytes: bytes, textPlaces: starts };
}

export function readTexts({ textBytes, textPlaces }: PackedTexts): TextBytes {
  return readTextBytes({ bytes: textBytes, starts: textPlaces });
}

type PackedWords = ReturnType<typeof packWords>;

const SEPARATOR = '\n';

export function packWords({ words, verses, forms, length, ...arrays }: WordIndex) {
  return {
    ...arrays,
    words: new TextEncoder().encode([...words.keys()].join(SEPARATOR)),
    verses: verses.items,
    verseStarts: verses.starts,
    forms: forms.items,
    formStarts: forms.starts,
    length: Uint32Array.of(length),
  };
}

/** The words of a version, without the rest of its index. */
export const readWordsWritten = (file: Uint8Array): string[] =>
  splitWords(unpackArrays<PackedWords>(file).words);

/** The words of all verses in their order, each by its place among the words that are written. */
export function readWordsInOrder(file: Uint8Array) {
  const { words, families, text } = unpackArrays<PackedWords>(file);
  return { written: splitWords(words).slice(0, families.length), text };
}

const splitWords = (words: Uint8Array) => decodeText(words).split(SEPARATOR);

export function* readWords(packed: PackedWords): Steps<WordIndex> {
  const { words, verses, verseStarts, forms, formStarts, length } = packed;
  return {
    text: packed.text,
    textStarts: packed.textStarts,
    families: packed.families,
    words: yield* buildWordTable(splitWords(words)),
    verses: { items: verses, starts: verseStarts },
    forms: { items: forms, starts: formStarts },
    length: length[0] ?? 0,
  };
}
