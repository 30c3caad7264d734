/** Writes a lexicon's books, and its index from the very files that they became. */
import type { LexiconBook, LexiconBookEntry } from '@contract/lexicons';
import { paragraphRangeText } from '@core/books/lexiconText';
import { lettersOnly } from '@core/books/paragraphText';
import { elementsOf, PARAGRAPH_TAG } from '@core/books/parse/xmlText';
import { writeJsonLines } from '@core/text/jsonLines';
import { findMainArticles } from '../../lexicons/mainArticles';
import type { Output } from '../../step';
import { type CatalogRow, type Paragraph, plainText, type Section } from '../book';
import { writeBook } from '../writeBook';
import { type Article, inLetterOrder, letterSections } from './articles';
import { createIndex, createShards, type IndexedArticle } from './lexiconIndex';

/**
 * One book of a lexicon. Several volumes can share one index, in which an entry names its book if
 * that is not the lexicon's own.
 */
export interface Volume {
  row: CatalogRow;
  /** By which a test finds its text in the source. */
  sourceId: string;
  articles: Article[];
  /** What the book has before and after its articles. */
  front?: Section[];
  back?: Section[];
}

const SNIPPET_LENGTH = 240;
/** A file of the long lexicon has up to 20,000 snippets, of which the page shows one. */
const SHARD_SNIPPET_LENGTH = 120;

/**
 * Writes the volumes first, since the index needs the paragraph numbers and byte positions of the
 * finished files, then picks main articles across all volumes together.
 */
export function writeLexicon(output: Output, target: LexiconBook, volumes: Volume[]): void {
  const snippetLength = target.shard ? SHARD_SNIPPET_LENGTH : SNIPPET_LENGTH;
  const indexed = volumes.flatMap((volume): IndexedArticle[] => {
    const { row, sourceId, front = [], back = [] } = volume;
    // This one sorted list goes into the book and into entriesIn. They must agree, because
    // articles are matched to paragraphs by their position alone.
    const articles = inLetterOrder(volume.articles);
    const sections = [...front, ...letterSections(articles), ...back];
    const xml = writeBook(output, { row, sections, source: { type: 'lexicon', id: sourceId } });
    const entries = entriesIn(xml, countParagraphs(front), articles, snippetLength);
    const book = row.slug === target.slug ? undefined : row.slug;
    return articles.map((article, at) => ({
      article,
      entry: { book, ...(entries[at] as LexiconBookEntry) },
    }));
  });
  const mainOf = findMainArticles(indexed, ({ article: { lemmas, paragraphs } }) => ({
    lemma: lemmas[0] ?? '',
    text: paragraphs.map(({ text }) => plainText(text)).join(' '),
    hasMeaning: paragraphs.some(hasEmphasis),
  }));
  // Where no article has emphasis, its absence says nothing about meaning, so no main article is
  // set. The items are changed in place, and this has to happen before the index and the shards
  // are made from them.
  if (indexed.some(({ article }) => article.paragraphs.some(hasEmphasis))) {
    for (const item of indexed) item.main = mainOf(item)?.entry;
  }
  if (target.index) output.json(target.index, createIndex(indexed));
  for (const [letter, index] of target.shard ? createShards(indexed) : []) {
    output.write(`${target.shard}${letter}.json`, writeJsonLines(index));
  }
  console.log(`${target.slug}: ${indexed.length} articles`);
}

/** Some books set the meanings so: only there one sees that an article has none. */
function hasEmphasis({ text }: Paragraph): boolean {
  return typeof text !== 'string' && text.some(({ em }) => em);
}

/**
 * The sum is the paragraph number of the first article, so it has to count just those blocks that
 * become numbered paragraphs in the file. Headings do not.
 */
function countParagraphs(sections: Section[]): number {
  const blocks = sections.flatMap((section) => section.blocks);
  return blocks.filter(({ type }) => type === 'p' || type === 'table').length;
}

/** The articles stand in the file one after the other, from paragraph `pn` on. */
function entriesIn(
  xml: string,
  pn: number,
  articles: Article[],
  snippetLength: number,
): LexiconBookEntry[] {
  const paragraphs = paragraphsOf(xml);
  let next = pn;
  // From paragraph 5 on, articles of two and three paragraphs get the ranges 5 to 6 and 7 to 9. A
  // wrong count would shift all that follow, so the headword must be found in the text of its
  // range, compared by letters.
  return articles.map(({ headword, paragraphs: { length: n, 0: first } }) => {
    const range = { pn: next, n };
    next += n;
    const text = paragraphRangeText(paragraphs, range).join(' ');
    if (!lettersOnly(text).includes(lettersOnly(headword))) {
      throw new Error(`${headword} is not in paragraph ${range.pn}: ${text.slice(0, 80)}`);
    }
    const [start = 0] = paragraphs[range.pn]?.at ?? [];
    // By now next points past the article, so its last paragraph is the one before.
    const [, end = 0] = paragraphs[next - 1]?.at ?? [];
    // A long text is cut at the limit and then back to the last space, so that no half word
    // remains.
    const snippet =
      text.length > snippetLength ? text.slice(0, snippetLength).replace(/\s\S*$/, '') : text;
    return { ...range, at: [start, end], snippet, lemma: headword, page: first?.page };
  });
}

function paragraphsOf(xml: string) {
  let [read, bytes] = [0, 0];
  // Offsets are in bytes, not characters: "é" is one character but two bytes. The function adds
  // what lies between the last position and this one, so it must be called with rising positions,
  // start before end.
  const bytesTo = (end: number) => {
    bytes += Buffer.byteLength(xml.slice(read, end));
    read = end;
    return bytes;
  };
  return [...elementsOf(xml, PARAGRAPH_TAG)].map(({ start, end, inner }) => ({
    sec: 0,
    xml: inner,
    at: [bytesTo(start), bytesTo(end)] as const,
  }));
}
