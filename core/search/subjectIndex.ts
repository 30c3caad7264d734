import type { SubjectsFile } from '@contract/searchIndexes';
import type { Steps } from '../steps';
import { createTextList, type TextList } from '../text/wordTable';
import { indexWords, type WordIndex } from './wordIndex';

/** What people and books of subjects call the passages of the Bible. */
export interface SubjectIndex {
  /** Its "verses" are the lines. */
  lines: WordIndex;
  /** As shown: "Samson: Kills a lion". */
  titles: TextList;
  /** By line, the first and last verse of each passage. */
  placesOf(line: number): ArrayLike<number>;
  /** So many lines, from the first, are names that everybody knows. */
  familiar: number;
}

export function* indexSubjects({ familiar, subjects }: SubjectsFile): Steps<SubjectIndex> {
  const titles: string[] = [];
  const places: number[] = [];
  const starts = [0];
  const add = (title: string, of: readonly number[]) => {
    titles.push(title);
    places.push(...of);
    starts.push(places.length);
  };
  for (const [names, of] of Object.entries(familiar))
    for (const name of names.split(', ')) add(name, of);
  const count = titles.length;
  for (const [heading, lines] of Object.entries(subjects)) {
    for (const [text, ...of] of lines) add(text ? `${heading}: ${text}` : heading, of);
    yield;
  }
  const lines = yield* indexWords(titles.length, titles.entries());
  const [items, ends] = [Uint16Array.from(places), Uint32Array.from(starts)];
  return {
    lines,
    titles: createTextList(titles),
    placesOf: (line) => items.subarray(ends[line], ends[line + 1]),
    familiar: count,
  };
}
