/*
 * Writes what the search reads: a packed word index for each version found among the built Bibles,
 * and one packed file of subjects. The verse counts are read first, because numberVerses makes of
 * them the running verse numbers in which the index, the places, the votes and the words of Jesus
 * are all given. Places travel as flat pairs of first and last verse, both included. A row with an
 * unknown place stops the build, while an unreadable reference in a module or in the votes is
 * passed over.
 */
import { BOOK_CODES, findBook } from '@core/bible/books';
import { type ChapterMap, VERSE_COUNTS_PATH } from '@core/bible/text';
import { packVersion, SUBJECTS_FILE, versionFile } from '@core/search/indexFiles';
import { type Passage, readPassages } from '@core/search/passages';
import { packSubjects, type SubjectLine } from '@core/search/subjectIndex';
import { numberVerses, type VerseNumbers } from '@core/search/verseNumbers';
import { verseTexts } from '@core/search/verseTexts';
import { indexWords } from '@core/search/wordIndex';
import { runGeneratorSync } from '@core/steps';
import { textContent } from 'domutils';
import { parseDocument } from 'htmlparser2';
import { readKjvSource } from '../bibles/kjv';
import { type Bible, mapVerses } from '../formats/bible';
import { readVerseRef } from '../formats/osis';
import { readArticles } from '../formats/sword';
import type { Folder, StepContext } from '../step';
import { mendMisprints } from '../topics/misprints';
import { shownName } from '../topics/shownName';
import { FACTS } from './facts';
import { FAMILIAR_NAMES } from './familiarNames';
import { NEEDS } from './needs';
import type { bibleSearch as step } from './step';
import { STORIES } from './stories';

const SHOWN_VERSIONS = ['kjv', 'asv'];
/** What many people have in their ear; it is searched, and its verses are shown from its books. */
const MODERN_VERSION = 'bsb';

export function build({ sources, outputOf, output }: StepContext<typeof step>): void {
  const bibles = outputOf('bibles');
  const verses = numberVerses(JSON.parse(bibles.text(VERSE_COUNTS_PATH)));
  // A version without built books gets no index file, and the others are still written.
  for (const version of [...SHOWN_VERSIONS, MODERN_VERSION]) {
    const books = readBooks(bibles, version);
    if (books.length === 0) continue;
    const found = [...verseTexts(books, verses)];
    const words = found.map(({ verse, searched }) => [verse, searched] as const);
    // For the modern version this stays empty, so its file carries no texts. Otherwise each verse
    // number has a slot, and a verse that the version lacks keeps its empty string.
    const texts = Array.from({ length: version === MODERN_VERSION ? 0 : verses.total }, () => '');
    if (texts.length > 0) for (const { verse, text } of found) texts[verse] = text;
    const index = runGeneratorSync(indexWords(verses.total, words));
    output.write(versionFile(version), packVersion(index, texts));
  }
  const needs = readRows(NEEDS, verses);
  // A row of familiar names may hold several, as in "A, B", and each becomes a subject with the
  // same places. Titles of stories and facts stay whole, commas and all.
  const familiar = [
    ...readRows(FAMILIAR_NAMES, verses).flatMap(({ title, places }) =>
      title.split(', ').map((name) => ({ title: name, places })),
    ),
    ...[STORIES, FACTS].flatMap((rows) => readRows(rows, verses)),
  ];
  const others = sources.naves ? readSubjects(sources.naves, verses) : [];
  const votes = sources.openBible ? countVotes(sources.openBible, verses) : [];
  const ofJesus = sources.kjv ? findWordsOfJesus(readKjvSource(sources.kjv), verses) : [];
  output.write(SUBJECTS_FILE, packSubjects({ needs, familiar, others }, { votes, ofJesus }));
}

function readBooks(bibles: Folder, version: string): ChapterMap[] {
  const folder = `data/bibles/${version.toUpperCase()}/`;
  const paths = bibles.list().filter((path) => path.includes(folder));
  // The books come in the order of the codes, whatever the order of the files. The slash keeps a
  // code from matching the end of a longer file name.
  return BOOK_CODES.flatMap((code) => {
    const path = paths.find((each) => each.endsWith(`/${code}.json`));
    return path ? [JSON.parse(bibles.text(path))] : [];
  });
}

/**
 * Tested against the start of a row's places, so the first place alone decides, and "1 John 4"
 * does not match.
 */
const GOSPELS = /^(?:Matthew|Mark|Luke|John) /;

/** "Title | more words = place; place" */
function readRows(rows: string, verses: VerseNumbers): SubjectLine[] {
  return rows
    .trim()
    .split('\n')
    .map((row) => {
      const [words = '', places = ''] = row.split(' = ');
      const [title = '', also = ''] = words.split(' | ');
      const passages = places.split('; ').flatMap((place) => {
        const read = readPassages(place);
        if (!read) throw new Error(`No place in the Bible: ${place}`);
        // Ranges are joined within one place only, so places parted by a semicolon stay apart even
        // where they touch.
        return joined(read.map((passage) => rangeOf(passage, verses)));
      });
      // A story of the Gospels need not name him.
      const isOfJesus = GOSPELS.test(places);
      return { title, also: isOfJesus ? `${also} Jesus` : also, places: passages.flat() };
    });
}

type Range = [first: number, last: number];

/**
 * A chapter's end is exclusive, but the last verse returned is included. With first 100 and end
 * 131, verses 3 to 5 give 102 and 104, verses 30 to 40 are cut off at 130, and the chapter alone
 * gives 100 and 130.
 */
function rangeOf({ book, chapter, verse, rangeEnd = verse }: Passage, verses: VerseNumbers): Range {
  const { first, end } = verses.chapterRange(findBook(book)?.id ?? 0, chapter);
  if (end === 0) throw new Error(`No chapter: ${book} ${chapter}`);
  if (!verse || !rangeEnd) return [first, end - 1];
  return [first + verse - 1, Math.min(first + rangeEnd, end) - 1];
}

/** A range over several chapters is one. */
function joined(ranges: Range[]): Range[] {
  const whole: Range[] = [];
  for (const [first, last] of ranges) {
    const before = whole.at(-1);
    // This lengthens the pair already in the list: 100 to 130 and then 131 to 150 become 100 to
    // 150.
    if (before?.[1] === first - 1) before[1] = last;
    else whole.push([first, last]);
  }
  return whole;
}

/** Each line of an article says something of the passages that it names. */
function readSubjects(module: Folder, verses: VerseNumbers): SubjectLine[] {
  return readArticles(module).flatMap(([headword, article]) => {
    const heading = shownName(headword);
    return article.split(/<lb\/>|<\/?item>|<\/?list>/).flatMap((line): SubjectLine[] => {
      const places = [...line.matchAll(/osisRef="([^"]+)"/g)].flatMap(([, place = '']) =>
        readPlace(place, verses),
      );
      const text = textOf(line);
      const title = text ? `${heading}: ${text}` : heading;
      return places.length > 0 ? [{ title: mendMisprints(title), places }] : [];
    });
  });
}

/** "Luke.10.30-Luke.10.37", or a chapter. A few are misprinted. */
function readPlace(place: string, verses: VerseNumbers): number[] {
  const [from = '', to = from] = place.split('-');
  // "Luke.10" without a hyphen serves as both ends: the first pass gives the chapter's first
  // verse, the second its last.
  const [first, last] = [from, to].map((id, at) => {
    const isChapter = id.split('.').length === 2;
    const ref = readVerseRef(isChapter ? `${id}.1` : id);
    if (!ref) return -1;
    const { first, end } = verses.chapterRange(ref.book.id, ref.chapter);
    if (isChapter) return at === 0 ? first : end - 1;
    return verses.numberOf({ bookId: ref.book.id, ...ref });
  });
  // An end that cannot be read is -1, and such a place, like one that runs backwards, gives
  // nothing.
  return first !== undefined && last !== undefined && first >= 0 && last >= first
    ? [first, last]
    : [];
}

/** What stands before the first reference. */
function textOf(line: string): string {
  const [before = ''] = line.split('<ref');
  // Parsed twice, because markup that is escaped in the source comes to light as tags only after
  // the first pass.
  const text = textContent(parseDocument(textContent(parseDocument(before))));
  const plain = text.replace(/\s+/g, ' ').replace(/^[\s→.\d]+|[\s,;:.]+$/g, '');
  // These phrases name no subject, so the title becomes the headword alone.
  if (
    /^(?:see(?: [A-Z].*)?|r\. v\.\)?|general scriptures concerning|unclassified .*|miscellan.*)$/i.test(
      plain,
    )
  )
    return '';
  return plain === plain.toUpperCase() ? shownName(plain) : plain;
}

function findWordsOfJesus(kjv: Bible<string>, verses: VerseNumbers): number[] {
  const found: number[] = [];
  // One speech marked as his is enough to count the whole verse.
  mapVerses(kjv, (osis, { book, ...place }) => {
    if (osis.includes('who="Jesus"')) found.push(verses.numberOf({ bookId: book.id, ...place }));
  });
  return found;
}

/** By verse, how many readers think it worth naming beside another. */
function countVotes(source: Folder, verses: VerseNumbers): number[] {
  const counts = Array.from({ length: verses.total }, () => 0);
  for (const line of source.text('cross_references.txt').split('\n')) {
    const [, passage = '', votes] = line.split('\t');
    // A passage of several verses gives its votes to the first one alone.
    const ref = readVerseRef(passage.replace(/-.*/, ''));
    const verse = ref ? verses.numberOf({ bookId: ref.book.id, ...ref }) : -1;
    // Votes below zero count as none: 5, -3 and 2 make 7.
    if (verse >= 0) counts[verse] = (counts[verse] ?? 0) + Math.max(0, Number(votes));
  }
  return counts;
}
