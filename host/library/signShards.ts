import type { LibraryShard, SignedShard } from '@contract/librarySearch';
import { decodeXmlEntities } from '@core/books/parse/xmlText';
import { searchTextOf } from '@core/books/searchText';
import { writerOf } from '@core/text/quotations';

const PARAGRAPH = /(?=<p\b)/;
/** An excerpt that is mostly another's words stands under nobody's name. */
const MOST_OF_OTHERS = 0.5;
const AUTHOR = /^<p\b[^>]* author="([^"]*)"/;

/** Says who wrote each excerpt of a section: some of its paragraphs may be another's. */
export function signShards(shards: LibraryShard[], section: string, author: string): SignedShard[] {
  let start = 0;
  const paragraphs = section.split(PARAGRAPH).map((xml) => {
    const text = searchTextOf(xml);
    const index = start;
    start += text ? text.length + 1 : 0;
    const own = AUTHOR.exec(xml)?.[1];
    return { text, index, author: own === undefined ? author : decodeXmlEntities(own) };
  });
  const all = paragraphs
    .map(({ text }) => text)
    .filter(Boolean)
    .join(' ');
  return shards.map((shard) => {
    const words = shard.text.replace(/^…|…$/g, '');
    const from = all.indexOf(words);
    const marked = paragraphs.flatMap(({ text, index, author }) => {
      const first = Math.max(from - index, 0);
      const length = Math.min(from + words.length - index, text.length) - first;
      return length > 0 ? [{ text, index: first, length, author }] : [];
    });
    const writer = writerOf(marked) ?? '';
    const others = marked.filter((words) => words.author !== writer);
    const lengthOf = (texts: { length: number }[]) => texts.reduce((sum, it) => sum + it.length, 0);
    const isHis = lengthOf(others) <= MOST_OF_OTHERS * lengthOf(marked);
    // A footnote stands in none of them.
    return { ...shard, author: from < 0 ? author : isHis ? writer : '' };
  });
}
