/*
 * Turns the tab-separated list of cross references into nested records by book, chapter and verse.
 * Lines are first gathered in a Bible map, then each verse's list is sorted and the map is turned
 * into plain objects.
 */
import { type Bible, byNumber, putVerse, verseAt } from './formats/bible';
import { readPlace } from './formats/osis';
import { type Files, fileOf } from './sources/files';

type CrossReference = [book: string, chapter: number, verse: number, votes: number];

/** By the book's name in lower case, then by chapter and verse; the best liked first. */
export type CrossReferences = Record<string, Record<string, Record<string, CrossReference[]>>>;

export function crossReferences(source: Files): CrossReferences {
  const bible: Bible<CrossReference[]> = new Map();
  for (const line of fileOf(source, 'cross_references.txt').toString().split('\n')) {
    const [verse = '', passage = '', votes] = line.split('\t');
    // Of a passage only the first verse is kept: "Rom.5.8-Rom.5.10" becomes "Rom.5.8".
    const [from, to] = [englishPlace(verse), englishPlace(passage.replace(/-.*/, ''))];
    // A line is dropped when either end cannot be read as a place.
    if (!from || !to) continue;
    const found = verseAt(bible, from) ?? [];
    found.push([to.book.name.toLowerCase(), to.chapter, to.verse, Number(votes)]);
    putVerse(bible, from, found);
  }
  // Index 3 holds the votes, so the highest come first.
  const ranked = (verses: CrossReference[][]) =>
    byNumber(verses.map((found) => found.sort((a, b) => b[3] - a[3])));
  return Object.fromEntries(
    [...bible].map(([{ name }, chapters]) => [name.toLowerCase(), byNumber(chapters.map(ranked))]),
  );
}

function englishPlace(osisId: string) {
  return readPlace(osisId === '3John.1.15' ? '3John.1.14' : osisId);
}
