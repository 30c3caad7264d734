import { packArrays, unpackArrays } from '../packedArrays';
import { runGeneratorSync, type Steps } from '../steps';
import type { TextBytes } from '../text/textBytes';
import { withFullForms } from './fullForms';
import { packTexts, packWords, readTexts, readWords } from './indexFiles';
import { indexWords, type WordIndex } from './wordIndex';

/** What people and books of subjects call the passages of the Bible. */
export interface SubjectIndex {
  /** Its "verses" are the lines. */
  lines: WordIndex;
  /** By line, as shown: "Samson: Kills a lion". */
  titles: TextBytes;
  /** By line, the first and last verse of each passage. */
  placesOf(line: number): ArrayLike<number>;
  /** So many lines, from the first, are in the words that people use today. */
  familiar: number;
  /** So many of these, from the first, are griefs and questions of life. */
  needs: number;
  /** How well a verse is known, from 0 to 1. */
  fameOf(verse: number): number;
  /** Whether Jesus speaks in it. */
  isOfJesus(verse: number): boolean;
}

export interface SubjectLine {
  title: string;
  /** More words by which it is found. */
  also?: string;
  /** The first and last verse of each passage of which it speaks. */
  places: number[];
}

type Lines = Record<'needs' | 'familiar' | 'others', SubjectLine[]>;

interface KnownOfVerses {
  /** By verse, how many readers name it; there may be none. */
  votes: readonly number[];
  /** The verses in which Jesus speaks. */
  ofJesus: readonly number[];
}

export function packSubjects(
  { needs, familiar, others }: Lines,
  { votes, ofJesus }: KnownOfVerses,
): Uint8Array {
  const lines = [...needs, ...familiar, ...others];
  const searched = lines.map(({ title, also = '' }) => withFullForms(`${title} ${also}`));
  const starts = [0];
  for (const { places } of lines) starts.push((starts.at(-1) ?? 0) + places.length);
  const most = votes.reduce((best, each) => Math.max(best, each), 1);
  return packArrays({
    ...packWords(runGeneratorSync(indexWords(lines.length, searched.entries()))),
    ...packTexts(lines.map(({ title }) => title)),
    places: Uint16Array.from(lines.flatMap(({ places }) => places)),
    placeStarts: Uint32Array.from(starts),
    familiar: Uint32Array.of(needs.length + familiar.length),
    needs: Uint32Array.of(needs.length),
    fame: Float32Array.from(votes, (count) => Math.log(1 + count) / Math.log(1 + most)),
    ofJesus: Uint16Array.from(ofJesus),
  });
}

interface OwnArrays {
  places: Uint16Array;
  placeStarts: Uint32Array;
  familiar: Uint32Array;
  /** A file of an earlier version lacks it. */
  needs?: Uint32Array;
  fame: Float32Array;
  /** As `needs`. */
  ofJesus?: Uint16Array;
}

export function* readSubjects(file: Uint8Array): Steps<SubjectIndex> {
  type Arrays = Parameters<typeof readWords>[0] & Parameters<typeof readTexts>[0] & OwnArrays;
  const arrays = unpackArrays<Arrays>(file);
  const { places, placeStarts, familiar, needs, fame } = arrays;
  const ofJesus = new Set(arrays.ofJesus);
  return {
    lines: yield* readWords(arrays),
    titles: readTexts(arrays),
    placesOf: (line) => places.subarray(placeStarts[line], placeStarts[line + 1]),
    familiar: familiar[0] ?? 0,
    needs: needs?.[0] ?? 0,
    fameOf: (verse) => fame[verse] ?? 0,
    isOfJesus: (verse) => ofJesus.has(verse),
  };
}
