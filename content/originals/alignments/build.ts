/*
 * Writes for each chapter of the BSB which English words are linked to which original words, and
 * measures how much of the texts is linked. For every book, build reads the original words by
 * chapter and verse and hands them to alignBsb, then for the New Testament also to countKjv, which
 * only counts links made earlier. Both add to counters that build owns, so the shares are taken
 * after the last book. The outputs for the Bibles, the Hebrew and the Greek must exist before this
 * runs.
 */
import type {
  AlignmentCoverage,
  ChapterAlignment,
  GreekChapter,
  HebrewChapter,
} from '@contract/interlinear';
import { type BookInfo, bookCode, books, greekCode, type Testament } from '@core/bible/books';
import type { ChapterMap } from '@core/bible/text';
import { verseWords } from '@core/bible/words';
import type { Folder, StepContext } from '../../step';
import { linkedBsb } from '../bsb/linkedBsb';
import { isHidden, type Place, readOriginals, type TaggedWord } from '../bsb/originals';
import { verseKey } from '../bsb/verses';
import { createCoverage } from './coverage';
import { linkVerse } from './linkVerse';
import type { alignments as step } from './step';

/** Which words of the Berean Standard Bible render which Greek and Hebrew words. */
export function build({ sources, outputOf, output }: StepContext<typeof step>): void {
  // The keys OT and NT match the testament of a book, so the right folder is found by
  // texts[book.testament].
  const texts = {
    bibles: outputOf('bibles'),
    OT: outputOf('originals/hebrew'),
    NT: outputOf('originals/greek'),
  };
  const tagged = { alignments: sources.bsbAlignments, phrases: sources.bsbPhrases };
  const bsb = { OT: createCoverage(), NT: createCoverage() };
  const kjv = createCoverage();
  const disputes = { OT: { links: 0, disputed: 0 }, NT: { links: 0, disputed: 0 } };

  for (const book of books) {
    const chapters = readWords(texts[book.testament], book);
    alignBsb(book, chapters);
    if (book.testament === 'NT') countKjv(book, chapters);
  }
  const coverage: AlignmentCoverage = {
    versions: { BSB: { OT: bsb.OT.share(), NT: bsb.NT.share() }, KJV: { NT: kjv.share() } },
  };
  output.json('/data/align/coverage.json', coverage);
  logCoverage(coverage);
  for (const [testament, { links, disputed }] of Object.entries(disputes)) {
    // With 30 disputed links out of 1200 this prints 2.5.
    const share = ((100 * disputed) / links).toFixed(1);
    console.log(`BSB ${testament}: two sources dispute ${share} % of the links`);
  }

  function alignBsb(book: BookInfo, chapters: TaggedWord[][][]): void {
    const originals = readOriginals(book, chapters);
    // Keyed by English chapter and verse, because the loop below goes through the English text and
    // looks up each verse.
    const linked = new Map(
      linkedBsb(tagged, book, originals).map((it) => [verseKey(it.chapter, it.verse), it]),
    );
    const count = disputes[book.testament];
    for (const [chapter, verses] of readVersion(texts.bibles, 'BSB', book)) {
      const alignment: Required<ChapterAlignment> = { v: {}, s: {} };
      for (const { num, text } of verses) {
        // The numbering of the original can differ, so one English verse may have several places,
        // or none. The words are kept in one list for each place, in the same order.
        const places = originals.placesOf(chapter, num);
        const words = places.map((place) => wordsAt(chapters, place));
        const found = linked.get(verseKey(chapter, num));
        count.links += found?.links.length ?? 0;
        count.disputed += found?.links.filter(({ isDisputed }) => isDisputed).length ?? 0;
        // A verse without links still gets an empty list, so every verse of the chapter has its
        // entry in v.
        const links = found ? linkVerse(found, { text, places, words }) : [];
        alignment.v[num] = links;
        // Compared as text: the places 25:19 and 26:1 give "25,19,26,1", which is not "26,1", so
        // they are stored. A single place with the same numbers gives equal text and is left out,
        // and an empty list differs and is stored.
        if (`${places}` !== `${[chapter, num]}`) alignment.s[num] = places;
        // Hidden words are left out of the count only; linkVerse has been given them with the
        // rest.
        const shown = words.flat().filter((word) => !isHidden(word));
        bsb[book.testament].add(verseWords(text).length, shown.length, links);
      }
      const { v, s } = alignment;
      const isMoved = Object.keys(s).length > 0;
      // Most readers of s must expect it to be absent: it is written only if some verse of the
      // chapter has moved.
      output.json(`/data/align/BSB/${fileName(book, chapter)}`, isMoved ? { v, s } : { v });
    }
  }

  /** Its links are made with the Greek text. */
  function countKjv(book: BookInfo, chapters: TaggedWord[][][]): void {
    // The links are read from the output of the Greek step, and the verse is looked up under its
    // own number, without placesOf.
    for (const [chapter, verses] of readVersion(texts.bibles, 'KJV', book)) {
      const { v }: ChapterAlignment = JSON.parse(
        texts.NT.text(`/data/align/KJV/${fileName(book, chapter)}`),
      );
      for (const { num, text } of verses) {
        const original = wordsAt(chapters, [chapter, num]);
        kjv.add(verseWords(text).length, original.length, v[num] ?? []);
      }
    }
  }
}

/**
 * Chapters and verses count from 1 and the arrays from 0. A place that the text lacks gives an
 * empty list.
 */
const wordsAt = (chapters: TaggedWord[][][], [chapter, verse]: Place): TaggedWord[] =>
  chapters[chapter - 1]?.[verse - 1] ?? [];

function logCoverage({ versions }: AlignmentCoverage): void {
  for (const [version, shares] of Object.entries(versions)) {
    for (const [testament, share] of Object.entries(shares)) {
      const { origAlignedPct, englishAlignedPct } = share;
      console.log(
        `${version} ${testament}: ${origAlignedPct} % of the original words and ${englishAlignedPct} % of the English ones are linked`,
      );
    }
  }
}

function readVersion(bibles: Folder, version: string, book: BookInfo) {
  const chapters: ChapterMap = JSON.parse(
    bibles.text(`/data/bibles/${version}/${bookCode(book)}.json`),
  );
  // The keys of a JSON object are strings, so the chapter is turned into a number for comparing
  // and looking up.
  return Object.entries(chapters).map(
    ([chapter, { verses }]) => [Number(chapter), verses] as const,
  );
}

/** The words of a book by the chapters and verses of its own text. */
function readWords(texts: Folder, book: BookInfo): TaggedWord[][][] {
  const folder: Record<Testament, string> = { OT: '/data/hebrewOT/', NT: '/data/greekNT/' };
  const paths = new Set(texts.list());
  const chapters: TaggedWord[][][] = [];
  // Goes on until a chapter has no file, so chapters must follow each other without a gap. A book
  // without files gives an empty list.
  for (let chapter = 1; ; chapter++) {
    const path = folder[book.testament] + fileName(book, chapter);
    // The listed paths have no slash in front, unlike those used for reading.
    if (!paths.has(path.slice(1))) return chapters;
    const file: GreekChapter | HebrewChapter = JSON.parse(texts.text(path));
    const verses: TaggedWord[][] = [];
    // The file is either a bare list of verses or an object that holds one. Each verse goes to its
    // number less one, which leaves a hole where a number is skipped.
    for (const { v, words } of Array.isArray(file) ? file : file.verses) verses[v - 1] = words;
    // Array.from visits holes too, where map would pass over them: with verses 1 and 3 alone, the
    // second becomes an empty list.
    chapters.push(Array.from(verses, (words) => words ?? []));
  }
}

/**
 * The same name serves for the original texts, the BSB links and the KJV links, so one change here
 * touches reading and writing alike.
 */
function fileName(book: BookInfo, chapter: number): string {
  return `${book.testament === 'NT' ? greekCode(book) : bookCode(book)}_${chapter}.json`;
}
