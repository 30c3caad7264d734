/** How an answer names the books that its quotations are from. */
import type { AssistantSource } from '@contract/assistantService';
import { asSpoken } from '@core/bible/references/scriptureRef';
import { pageLabel } from '@core/books/text/printedPages';
import { plainWords } from '@core/text/plainWords';
import type { PrintedTexts } from '../printedTexts';

export type Source = Omit<AssistantSource, 'n' | 'kind'> &
  Partial<Pick<AssistantSource, 'n' | 'kind'>>;

/** Puts a passage under the answer's sources, and gives its number there. */
export type AddSource = (source: Omit<AssistantSource, 'n'>) => number;

/** “The Good Samaritan”, "C. H. Spurgeon" */
const IS_TITLE =
  /^(?:(?:\p{Lu}[\p{Ll}.][\p{L}’'-]*|A|I|a|an|and|at|by|for|from|in|of|on|or|the|to|with)[\s,:!?.]*)+$/u;

/** "Abridger of Matthew Henry": he has no name. */
const IS_ROLE = /^\p{Lu}\p{Ll}+(?:er|or) of /u;

export const looksLikeTitle = (words: string): boolean => IS_TITLE.test(words.trim());

export function createSourceNames(library: PrintedTexts['library'], addSource?: AddSource) {
  const titles = library.books().map(({ title }) => plainWords(title));

  const writers = new Map(library.books().map(({ title, author }) => [title, author]));

  /** "John Calvin, *Institutes*: Of Prayer, p. 3", "Ignatius, in *The Apostolic Fathers*" */
  function citeBook({ author, title, page, sectionTitle }: Source): string {
    const isOwn = !author || (writers.get(title) ?? author) === author;
    const book = [author, `${isOwn ? '' : 'in '}*${title}*`].filter(Boolean).join(', ');
    const piece = [sectionTitle, page && pageLabel(page)].filter(Boolean).join(', ');
    return [book, piece].filter(Boolean).join(': ');
  }

  return {
    citeBook,
    writerOf: ({ title }: Source) => writers.get(title) ?? '',
    isTitle: (words: string) =>
      looksLikeTitle(words) || titles.some((title) => title.includes(plainWords(words))),

    /** "John Calvin [6]", where the answer has the book among its sources. */
    citeShort(source: Source): string {
      const { kind, author, title } = source;
      if (kind === 'verse') return asSpoken(title);
      const n = source.n ?? (kind && addSource?.({ ...source, kind }));
      const hasName = author && !IS_ROLE.test(author);
      return n ? `${hasName ? author : `*${title}*`} [${n}]` : citeBook(source);
    },
  };
}
