/*
 * Builds two files from one list of votes: the cross references by book name, with their votes,
 * and a smaller index by verse key for the search. Both come from the same sorted map, so the
 * order by votes carries over to each. Only the index leaves out references with negative votes.
 */
import type { CrossReferenceIndex, VerseKey } from '@contract/searchIndexes';
import { findBook } from '@core/bible/books';
import { allVerses, type Bible, byNumber, mapVerses, putVerse, verseAt } from '../formats/bible';
import { writeWithBookParts } from '../formats/bookParts';
import { readVerseRef } from '../formats/osis';
import { verseKey } from '../formats/verseKey';
import type { Folder, StepContext } from '../step';
import { CROSS_REFS_FILE, type crossReferences } from './step';

type CrossReference = [book: string, chapter: number, verse: number, votes: number];

/** By the book's name in lower case, then by chapter and verse; the best liked first. */
export type CrossReferences = Record<string, Record<string, Record<string, CrossReference[]>>>;

export function build({ sources, output }: StepContext<typeof crossReferences>): void {
  const references = readCrossReferences(sources.openBible);
  // The map is keyed by book objects, which JSON cannot hold, so each gives way to its lower-case
  // name.
  const byName: CrossReferences = Object.fromEntries(
    [...references].map(([{ name }, chapters]) => [
      name.toLowerCase(),
      byNumber(chapters.map(byNumber)),
    ]),
  );
  writeWithBookParts(output, CROSS_REFS_FILE, byName);
  output.json('/data/tsk-cross-references.json', indexByVerse(references));
}

function readCrossReferences(source: Folder): Bible<CrossReference[]> {
  const bible: Bible<CrossReference[]> = new Map();
  for (const line of source.text('cross_references.txt').split('\n')) {
    const [verse = '', passage = '', votes] = line.split('\t');
    const [from, to] = [englishRef(verse), englishRef(passage.replace(/-.*/, ''))];
    if (!from || !to) continue;
    // The first reference of a verse starts a new list, which is why the list is put back after
    // the push.
    const found = verseAt(bible, from) ?? [];
    found.push([to.book.name.toLowerCase(), to.chapter, to.verse, Number(votes)]);
    putVerse(bible, from, found);
  }
  // Sorting here, before either output is made, spares both from doing it again.
  return mapVerses(bible, (found) => found.sort((a, b) => b[3] - a[3]));
}

/** For the search, without those that readers voted down. */
function indexByVerse(references: Bible<CrossReference[]>): CrossReferenceIndex {
  const entries = mapVerses(references, (found, ref): [VerseKey, VerseKey[]] => {
    // A vote of 0 stays and -1 goes. A line without votes gives NaN, which fails the comparison
    // and goes too.
    const keys = found
      .filter(([, , , votes]) => votes >= 0)
      .map(([name, chapter, verse]) => `${findBook(name)?.id}:${chapter}:${verse}`);
    // Passages were cut to their first verse, so "Rom.5.8" and "Rom.5.8-Rom.5.10" give the same
    // key. The set keeps the first, at the place of its better vote. A verse whose references were
    // all voted down keeps an empty list.
    return [verseKey(ref), [...new Set(keys)]];
  });
  // Empty places must go first, since fromEntries throws on an undefined entry.
  return Object.fromEntries(allVerses(entries).filter(Boolean));
}

function englishRef(osisId: string) {
  // English Bibles such as the KJV end 3 John at verse 14, so a reference to verse 15 is moved
  // there.
  return readVerseRef(osisId === '3John.1.15' ? '3John.1.14' : osisId);
}
