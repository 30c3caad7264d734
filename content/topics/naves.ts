import type { VerseKey } from '@contract/searchIndexes';
import type { VerseCounts } from '@core/bible/text';
import { textContent } from 'domutils';
import { parseDocument } from 'htmlparser2';
import type { VerseRef } from '../formats/bible';
import { attribute, readRuns, readVerseRef } from '../formats/osis';
import { readArticles } from '../formats/sword';
import { verseKey } from '../formats/verseKey';
import type { Folder } from '../step';
import { mendMisprints } from './misprints';

export interface NavesTopic {
  /** "ABRAHAM" */
  headword: string;
  subtopics: string[];
  /** Headwords of other topics. */
  related: string[];
  verses: VerseRef[];
  chapters: VerseKey[];
}

/** A word's article that lists bearers of the name: "1. Desert of, a wilderness". */
const LIST_OF_NAMES = /<def>\s*<lb\/>1\. /;

/**
 * A word that is filed under two articles has one topic, but for a list of names: the desert of Sin
 * is no sin.
 */
export function readNaves(module: Folder, counts: VerseCounts): NavesTopic[] {
  const topics = new Map<string, NavesTopic>();
  const articles = readArticles(module);
  const isFiledTwice = ([headword, article]: (typeof articles)[number]) =>
    articles.some(([other, text]) => other === headword && text !== article);
  for (const entry of articles) {
    const word = plainHeadword(entry[0]);
    const [, article] = entry;
    const isOfNames = LIST_OF_NAMES.test(article) && isFiledTwice(entry);
    const headword = isOfNames ? `${word} (NAME)` : word;
    const topic = topics.get(headword) ?? createTopic(headword);
    topics.set(headword, topic);
    for (const part of article.split(/<lb\/>→/).slice(1)) {
      const title = titleOf(part);
      if (title) topic.subtopics.push(title);
    }
    for (const { within } of readRuns(article)) {
      const tag = within.findLast(({ name }) => name === 'ref');
      const [first = '', last = first] = attribute(tag, 'osisRef').split('-');
      const related = attribute(tag, 'target').replace('Nave:', '');
      if (related) topic.related.push(plainHeadword(related));
      if (first.split('.').length === 3) topic.verses.push(...versesBetween(first, last, counts));
      else if (first) topic.chapters.push(chapterKey(first));
    }
  }
  const find = createFindHeadword([...topics.keys()]);
  for (const topic of topics.values()) {
    const related = new Set(topic.related.flatMap((name) => find(name) ?? []));
    related.delete(topic.headword);
    topic.related = [...related];
    topic.verses = [...new Map(topic.verses.map((ref) => [verseKey(ref), ref])).values()];
    topic.chapters = [...new Set(topic.chapters)];
  }
  return [...topics.values()];
}

/** The source has "A SABBATH DAY' S JOURNEY". */
function joinPossessive(text: string): string {
  return text.replaceAll("' S ", "'S ");
}

/** "DOG (SODOMITE?)" guesses at one verse, and stands over all on dogs. */
const plainHeadword = (headword: string) =>
  joinPossessive(headword).replace(/\s*\([^()]*\?\)$/, '');

function createTopic(headword: string): NavesTopic {
  return { headword, subtopics: [], related: [], verses: [], chapters: [] };
}

/** Links are loose: "PRIESTS" leads to PRIEST, "LIFE EVERLASTING" to EVERLASTING LIFE. */
function createFindHeadword(headwords: string[]) {
  const keyOf = (name: string) => {
    const words = name.split(/[^A-Z'-]+/).map((word) => word.replace(/S$/, ''));
    return words.sort().join(' ');
  };
  const found = new Map<string, string>();
  for (const shorten of [String, (name: string) => name.replace(/(?:,| \(| AND ).*/, '')]) {
    for (const headword of headwords) {
      const key = keyOf(shorten(headword));
      if (!found.has(key)) found.set(key, headword);
    }
  }
  return (name: string) => (headwords.includes(name) ? name : found.get(keyOf(name)));
}

/** What stands before the first reference: "Lineage of". */
function titleOf(part: string): string {
  const [before = ''] = part.split(/<(?:ref|list|item)\b/);
  const title = textContent(parseDocument(textContent(parseDocument(before))));
  const plain = joinPossessive(title.replace(/\s+/g, ' ').trim());
  const saysNothing = /^(?:see\b.*|general scriptures concerning)?$/i.test(plain);
  return saysNothing ? '' : mendMisprints(plain.replace(/[\s,;:.]+$/, ''));
}

/** Without verses that the English Bible does not have: a few references are misprinted. */
function versesBetween(first: string, last: string, counts: VerseCounts): VerseRef[] {
  const [from, to] = [readVerseRef(first), readVerseRef(last)];
  if (!from || !to) return [];
  const verses: VerseRef[] = [];
  for (let { chapter, verse } = from; chapter <= to.chapter; chapter++, verse = 1) {
    const length = counts[from.book.id - 1]?.[chapter - 1] ?? 0;
    const end = chapter === to.chapter ? Math.min(to.verse, length) : length;
    for (; verse <= end; verse++) verses.push({ book: from.book, chapter, verse });
  }
  return verses;
}

function chapterKey(osisId: string): VerseKey {
  const ref = readVerseRef(`${osisId}.1`);
  return ref ? verseKey(ref).replace(/:1$/, '') : '';
}
