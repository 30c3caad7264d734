import { findScriptureRefs } from '@core/bible/references/findScriptureRefs';
import { parseScriptureRef } from '@core/bible/references/scriptureRef';
import type { VerseExists } from '@core/bible/verseCounts';
import { noteInSentence, speechText } from '@core/books/paragraphText';
import { withoutTags } from '@core/books/searchText';
import type { BookParagraph, BookSection } from '@core/books/types';
import { passagesOf } from '@core/search/passages';
import { oneLine } from '@core/text/oneLine';
import { copyOf } from '../formats/copyOf';

export interface Verse {
  book: string;
  chapter: number;
  verse: number;
}

/** The paragraphs under one verse heading of a commentary. */
export interface Comment {
  verses: Verse[];
  section: BookSection;
  paragraphs: BookParagraph[];
}

export interface Citation extends Verse {
  section: BookSection;
  paragraph: BookParagraph;
  explicit: boolean;
  extract: string;
}

/** Who cites a longer passage is not speaking of each of its verses: it counts for the first. */
const LONGEST_CITED_RANGE = 8;
const EXTRACT_BEFORE = 70;
const EXTRACT_LENGTH = 130;

const MARKED = /<scripture ref="([^"]+)">/g;

/** None for a whole chapter. */
export function versesOf(reference: string, verseExists: VerseExists, longest = Infinity): Verse[] {
  const ref = parseScriptureRef(reference);
  if (!ref?.verse) return [];
  const verses = passagesOf(ref).flatMap(({ book, chapter, verse = 1, rangeEnd = verse }) => {
    const length = Math.max(rangeEnd - verse, 0) + 1;
    return Array.from({ length }, (_, step) => verse + step)
      .filter((each) => verseExists(book, chapter, each))
      .map((each) => ({ book, chapter, verse: each }));
  });
  return verses.length > longest ? verses.slice(0, 1) : verses;
}

/** Two headings in a row share their comment. */
export function commentsOf(section: BookSection, verseExists: VerseExists): Comment[] {
  const comments: Comment[] = [];
  for (const block of section.paragraphs) {
    if (block.type !== 'p') {
      const verses = versesOf(block.text.replace(/^Psalm /, 'Psalms '), verseExists);
      const last = comments.at(-1);
      if (last?.paragraphs.length === 0) last.verses.push(...verses);
      else comments.push({ verses, section, paragraphs: [] });
    } else if (!block.text.startsWith('<table')) comments.at(-1)?.paragraphs.push(block);
  }
  return comments.filter(({ verses, paragraphs }) => verses.length > 0 && paragraphs.length > 0);
}

/** A book's comment on a verse comes before its mere mentions of it. A paragraph counts once. */
export function citationsOf(
  sections: BookSection[],
  comments: Comment[],
  verseExists: VerseExists,
): Citation[] {
  const treated = comments.flatMap(({ verses, section, paragraphs }) => {
    const paragraph = paragraphs[0] as BookParagraph;
    const extract = extractAt(speechText(paragraph), 0);
    return verses.map((verse) => ({ ...verse, section, paragraph, explicit: true, extract }));
  });
  const cited = sections.flatMap((section) =>
    section.paragraphs
      .filter(({ pn }) => pn !== undefined)
      .flatMap((paragraph) => citedIn(section, paragraph, verseExists)),
  );
  const seen = new Set<string>();
  return [...treated, ...cited].filter(({ book, chapter, verse, paragraph }) => {
    const key = `${paragraph.pn} ${book} ${chapter}:${verse}`;
    return !seen.has(key) && seen.add(key);
  });
}

function citedIn(
  section: BookSection,
  paragraph: BookParagraph,
  verseExists: VerseExists,
): Citation[] {
  return referencesIn(paragraph, verseExists).flatMap(({ reference, text, at, explicit }) => {
    const extract = extractAt(text, at);
    const verses = versesOf(reference, verseExists, LONGEST_CITED_RANGE);
    return verses.map((verse) => ({ ...verse, section, paragraph, explicit, extract }));
  });
}

/** Each with the text in which it stands. The writer marks those of all text but that of tables. */
function referencesIn(paragraph: BookParagraph, verseExists: VerseExists) {
  if (paragraph.text.startsWith('<table')) {
    const text = withoutTags(paragraph.text);
    const found = findScriptureRefs(text, { verseExists });
    return found.map(({ formatted, index }) => {
      return { reference: formatted, text, at: index, explicit: false };
    });
  }
  // A mere "2 Cor. v. 21." would not tell what it is cited for.
  const notes = paragraph.notes?.map((_, note) => noteInSentence(paragraph, note)) ?? [];
  return [speechText(paragraph), ...notes].flatMap((text) =>
    [...text.matchAll(MARKED)].map(({ 1: reference = '', index }) => {
      return { reference, text, at: index, explicit: true };
    }),
  );
}

/** Whole words, as they stand: the reader finds the paragraph again by them. */
function extractAt(text: string, at: number): string {
  const [before, after] = [withoutTags(text.slice(0, at)), withoutTags(text.slice(at))];
  // The last words of a paragraph leave room for more of what leads to them.
  const room = Math.max(EXTRACT_BEFORE, EXTRACT_LENGTH - after.length);
  const lead = before.length > room ? before.slice(-room).replace(/^\S*/, '') : before;
  const words = oneLine(lead + after.slice(0, 2 * EXTRACT_LENGTH));
  return copyOf(
    words.length > EXTRACT_LENGTH ? words.slice(0, EXTRACT_LENGTH).replace(/ \S*$/, '') : words,
  );
}
