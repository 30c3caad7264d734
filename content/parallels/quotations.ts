/*
 * Builds an index that leads from New Testament verses to the Old Testament verses they quote, and
 * back. Pairs come from the groups of an XML file and from a table of additions, are sorted by the
 * quoting verse, and are then entered in both directions. The file's Hebrew verse numbers are
 * turned into English ones as they are read, while the table's places are taken as they stand.
 */
import type { ByVerse, OtInNtIndex } from '@contract/editions';
import { hebrewToEnglishRef } from '@core/bible/versification';
import type { VerseRef } from '../formats/bible';
import { readVerseRef } from '../formats/osis';
import { findUsfmBook } from '../formats/usfm';
import type { Folder } from '../step';
import { MORE_QUOTATIONS } from './moreQuotations';
import { PASSAGES } from './step';

interface Quotation {
  quoting: VerseRef;
  quoted: VerseRef;
}

export function readQuotations(source: Folder): OtInNtIndex {
  // The table replaces what the file has for a verse and does not add to it, so an entry that
  // lists no places takes the verse's quotations away.
  const quotations = readGroups(source.text(PASSAGES)).filter(
    ({ quoting }) => MORE_QUOTATIONS[osisId(quoting)] === undefined,
  );
  for (const [quoting, quoted] of Object.entries(MORE_QUOTATIONS))
    for (const verse of quoted.split(' ').filter(Boolean))
      quotations.push({ quoting: readPlace(quoting), quoted: readPlace(verse) });
  // The lists in `rev` take on this order. The sort is stable, so the sources of one verse stay in
  // the order in which they were read.
  quotations.sort(
    ({ quoting: a }, { quoting: b }) =>
      a.book.id - b.book.id || a.chapter - b.chapter || a.verse - b.verse,
  );

  const index: OtInNtIndex = { fwd: {}, rev: {} };
  for (const quotation of quotations) addQuotation(index, quotation);
  return index;
}

/** Each group has passages with the same words: "ISA 6:9-10" and "ACT 28:26-27". */
function readGroups(passages: string): Quotation[] {
  return passages.split('</Passage>').flatMap((group) => {
    const versesIn = (language: string) =>
      [...group.matchAll(new RegExp(`<Verse ${language}="\\d*">([^<]+)<`, 'g'))].flatMap(
        ([, passage = '']) => readPassage(passage),
      );
    const quoted = versesIn('HEB').map(inEnglishNumbers);
    // Each quoting verse is paired with each quoted one: ISA 6:9-10 and ACT 28:26-27 make four
    // pairs. A group that lacks one of the two languages makes none.
    return versesIn('GRK').flatMap((quoting) =>
      quoted.map((verse) => ({ quoting, quoted: verse })),
    );
  });
}

function addQuotation({ fwd, rev }: OtInNtIndex, { quoting, quoted }: Quotation): void {
  const sources = entriesAt(fwd, quoting);
  const { name } = quoted.book;
  const chapter = sources.find((entry) => entry[0] === name && entry[1] === quoted.chapter);
  // Leaves before `rev` is touched, so a pair that comes twice is entered once on both sides.
  if (chapter?.[2].includes(quoted.verse)) return;
  if (chapter) chapter[2].push(quoted.verse);
  else sources.push([name, quoted.chapter, [quoted.verse]]);
  entriesAt(rev, quoted).push([quoting.book.name, quoting.chapter, quoting.verse]);
}

function osisId({ book, chapter, verse }: VerseRef): string {
  return `${book.abbrev}.${chapter}.${verse}`;
}

function readPlace(osisId: string): VerseRef {
  const ref = readVerseRef(osisId);
  // A wrong place in the table stops the build instead of dropping a quotation unseen.
  if (!ref) throw new Error(`a quotation names "${osisId}"`);
  return ref;
}

/**
 * Creates the levels that are not there yet and returns the stored list itself, so what a caller
 * pushes lands in the index.
 */
function entriesAt<Entry>(index: ByVerse<Entry[]>, { book, chapter, verse }: VerseRef): Entry[] {
  const name = book.name.toLowerCase();
  index[name] ??= {};
  index[name][chapter] ??= {};
  index[name][chapter][verse] ??= [];
  return index[name][chapter][verse];
}

/** Reads "ISA 6:9-10,12". */
function readPassage(text: string): VerseRef[] {
  const [, code = '', chapter, numbers = ''] = /^(\w+) (\d+):(.+)$/.exec(text.trim()) ?? [];
  const book = findUsfmBook(code);
  if (!book) throw new Error(`a parallel passage is "${text}"`);
  return numbers.split(',').flatMap((range) => {
    // “9-10” gives verses 9 and 10; “12” has no second number, so it ends where it begins.
    const [first = 0, last = first] = range.split('-').map(Number);
    return Array.from({ length: last - first + 1 }, (_, index) => ({
      book,
      chapter: Number(chapter),
      verse: first + index,
    }));
  });
}

function inEnglishNumbers({ book, chapter, verse }: VerseRef): VerseRef {
  const english = hebrewToEnglishRef(book.name, chapter, verse);
  // Joel 3:1 becomes 2:28. Where the conversion gives no verse, the place is put at verse 1.
  return { book, chapter: english.chapter, verse: english.verse ?? 1 };
}
