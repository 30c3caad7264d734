import { type Bible, byNumber, putVerse, verseAt } from '../formats/bible';
import { readVerseRef } from '../formats/osis';
import type { Folder, StepContext } from '../step';
import type { crossReferences } from './step';

type CrossReference = [book: string, chapter: number, verse: number, votes: number];

/** By the book's name in lower case, then by chapter and verse; the best liked first. */
export type CrossReferences = Record<string, Record<string, Record<string, CrossReference[]>>>;

export function build({ sources, output }: StepContext<typeof crossReferences>): void {
  output.json('/data/crossRefs.json', readCrossReferences(sources.openBible));
}

function readCrossReferences(source: Folder): CrossReferences {
  const bible: Bible<CrossReference[]> = new Map();
  for (const line of source.text('cross_references.txt').split('\n')) {
    const [verse = '', passage = '', votes] = line.split('\t');
    const [from, to] = [englishRef(verse), englishRef(passage.replace(/-.*/, ''))];
    if (!from || !to) continue;
    const found = verseAt(bible, from) ?? [];
    found.push([to.book.name.toLowerCase(), to.chapter, to.verse, Number(votes)]);
    putVerse(bible, from, found);
  }
  const ranked = (verses: CrossReference[][]) =>
    byNumber(verses.map((found) => found.sort((a, b) => b[3] - a[3])));
  return Object.fromEntries(
    [...bible].map(([{ name }, chapters]) => [name.toLowerCase(), byNumber(chapters.map(ranked))]),
  );
}

function englishRef(osisId: string) {
  return readVerseRef(osisId === '3John.1.15' ? '3John.1.14' : osisId);
}
