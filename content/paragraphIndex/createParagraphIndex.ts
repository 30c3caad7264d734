import {
  type ParagraphIndexShard,
  type ParagraphPosting,
  paragraphShardOf,
} from '@contract/paragraphIndex';
import { bookParagraphs, paragraphText } from '@core/books/bookParagraphs';
import { isTermStopWord } from '@core/search/termStem';
import { SHORTEST_THREADS_STEM, threadsStem } from '@core/search/threadsStem';

/** Of Latin letters: Greek and Hebrew have searches of their own. */
const WORD = /[a-zß-öø-ɏ]+/g;

export function createParagraphIndex() {
  const books: string[] = [];
  const postings = new Map<string, ParagraphPosting[]>();
  /** By word; empty for a word that is not indexed. */
  const stems = new Map<string, string>();

  function stemOf(word: string): string {
    let stem = stems.get(word);
    if (stem === undefined) {
      stem = isTermStopWord(word) ? '' : threadsStem(word);
      if (stem.length < SHORTEST_THREADS_STEM) stem = '';
      stems.set(word, stem);
    }
    return stem;
  }

  function addBook(slug: string, xml: string, hidden: ReadonlySet<number>): void {
    const book = books.push(slug) - 1;
    for (const [at, inner] of bookParagraphs(xml).entries()) {
      if (hidden.has(at)) continue;
      const words = paragraphText(inner).toLowerCase().match(WORD) ?? [];
      for (const stem of new Set(words.map(stemOf))) if (stem) add(stem, book, at);
    }
  }

  function add(stem: string, book: number, paragraph: number): void {
    const ofStem = postings.get(stem) ?? [];
    postings.set(stem, ofStem);
    const last = ofStem.at(-1);
    if (last?.[0] === book) last.push(paragraph);
    else ofStem.push([book, paragraph]);
  }

  /** By name. */
  function shards(): Map<string, ParagraphIndexShard> {
    const named = new Map<string, ParagraphIndexShard>();
    for (const [stem, ofStem] of [...postings].sort(([a], [b]) => (a < b ? -1 : 1))) {
      const name = paragraphShardOf(stem);
      const shard = named.get(name) ?? { books, index: {} };
      named.set(name, shard);
      shard.index[stem] = ofStem;
    }
    return named;
  }

  return { addBook, shards };
}
