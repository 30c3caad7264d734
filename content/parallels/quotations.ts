import type { ByVerse, OtInNtIndex } from '@contract/editions';
import { hebrewToEnglishRef } from '@core/bible/versification';
import type { VerseRef } from '../formats/bible';
import { findUsfmBook } from '../formats/usfm';
import type { Folder } from '../step';
import { PASSAGES } from './step';

/** Each group has passages with the same words: "ISA 6:9-10" and "ACT 28:26-27". */
export function readQuotations(source: Folder): OtInNtIndex {
  const index: OtInNtIndex = { fwd: {}, rev: {} };
  for (const group of source.text(PASSAGES).split('</Passage>')) {
    const versesIn = (language: string) =>
      [...group.matchAll(new RegExp(`<Verse ${language}="\\d*">([^<]+)<`, 'g'))].flatMap(
        ([, passage = '']) => readPassage(passage),
      );
    const quoted = versesIn('HEB').map(inEnglishNumbers);
    for (const quoting of versesIn('GRK')) {
      for (const verse of quoted) addQuotation(index, quoting, verse);
    }
  }
  return index;
}

function addQuotation({ fwd, rev }: OtInNtIndex, quoting: VerseRef, quoted: VerseRef): void {
  const sources = entriesAt(fwd, quoting);
  const { name } = quoted.book;
  const chapter = sources.find((entry) => entry[0] === name && entry[1] === quoted.chapter);
  if (chapter?.[2].includes(quoted.verse)) return;
  if (chapter) chapter[2].push(quoted.verse);
  else sources.push([name, quoted.chapter, [quoted.verse]]);
  entriesAt(rev, quoted).push([quoting.book.name, quoting.chapter, quoting.verse]);
}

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
  return { book, chapter: english.chapter, verse: english.verse ?? 1 };
}
