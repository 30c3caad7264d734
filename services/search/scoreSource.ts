/** What a passage counts for its place and its writer, beside the words that it has. */
import type { PassageRow } from './passages';
import { splitWords } from './queryWords';
import type { VersePlace } from './versePassages';

const CITES_VERSE = 1;
const OPENS_WITH_VERSE = 0.3;
const EXPLAINS_CHAPTER = 1;
/** Of what stands in a chapter on the verses, and need not cite them. */
export const ON_CHAPTER = CITES_VERSE + EXPLAINS_CHAPTER;
const ON_SUBJECT = 0.6;
/** "Campbell on baptism" asks for what he wrote before what others tell of him. */
const BY_WRITER = 0.4;
const IS_ABOUT = 0.4;
/** "Who wrote Hebrews?", "When did Herod die?" */
const DEEDS = /^(?:wrote|written|author|lived?|died?|born|built|founded)$/;

/** Whoever cites several of its verses speaks of the subject. */
export const subjectScore = ({ cited }: VersePlace) => Math.min(0.3 + cited / 10, ON_SUBJECT);

/** A commentary on the chapter comes before a book that only cites it. */
export function verseScore(
  { cited, extract, isHeading }: VersePlace,
  { text }: PassageRow,
  isOnChapter: boolean,
): number {
  const opens = text.startsWith(extract.slice(0, 40));
  return (
    CITES_VERSE +
    (opens ? OPENS_WITH_VERSE : 0) +
    (isHeading || isOnChapter ? EXPLAINS_CHAPTER : 0) +
    Math.min(cited - 1, 5) / 20
  );
}

/** For what a writer says on a subject, and for an article on just that. */
export function titleScore(words: readonly string[], { author, sectionTitle }: PassageRow): number {
  const writer = splitWords(author);
  const others = words.filter((word) => !writer.includes(word));
  const isByWriter = others.length > 0 && others.length < words.length;
  // "Melchizedek; Melchisedec", "Hebrews, Epistle to the", "Hosea (article)"
  const titles = withoutBrackets(sectionTitle)
    .split(';')
    .flatMap((title) => [title, title.split(',', 1).join()])
    .map((title) => splitWords(title).join(' '));
  const subject = others.filter((word) => !DEEDS.test(word));
  const isAbout = subject.length > 0 && titles.includes(subject.join(' '));
  return (isByWriter ? BY_WRITER : 0) + (isAbout ? IS_ABOUT : 0);
}

const withoutBrackets = (title: string) => title.replace(/\s*\(.*$/, '');
