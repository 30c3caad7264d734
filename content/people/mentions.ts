/*
 * Searches the prose of each book for the people of the index and keeps a snippet for each
 * paragraph that names one. The linker is built anew for each book, from all the people and the
 * book's slug. Its matches are gathered by person within the book, then added to that person's
 * list across books.
 */
import type { MentionBook, MentionPassage, PersonRecord } from '@contract/people';
import { buildPersonLinker, type PersonMatch } from '@core/books/people/personLinker';
import type { Book } from './books';

const CONTEXT = 70;

/** By person: the paragraphs in which the reader's linker finds him, the fullest book first. */
export function findMentions(people: PersonRecord[], books: Book[]): Map<string, MentionBook[]> {
  // Every person starts with an empty list, so one who is never found is still in the map.
  const mentions = new Map(people.map(({ id }) => [id, [] as MentionBook[]]));
  for (const book of books) {
    const { id: bookId, title, year } = book.record;
    for (const [id, passages] of passagesIn(book, people)) {
      mentions
        .get(id)
        ?.push({ book: book.slug, bookId, title, year, count: passages.length, passages });
    }
  }
  for (const list of mentions.values()) list.sort((a, b) => b.count - a.count);
  return mentions;
}

function passagesIn({ slug, sections }: Book, people: PersonRecord[]) {
  const linker = buildPersonLinker(people, slug);
  const found = new Map<string, MentionPassage[]>();
  const prose = sections.filter(({ isProse }) => isProse);
  for (const { pn, page, text } of prose.flatMap(({ paragraphs }) => paragraphs)) {
    for (const match of linker.find(text)) {
      const passages = found.get(match.id) ?? [];
      found.set(match.id, passages);
      // Paragraphs come one after another, so looking at the last passage is enough to keep one
      // per paragraph. Three matches in one paragraph count once, with the snippet of the first.
      if (passages.at(-1)?.para !== pn)
        passages.push({ snippet: around(text, match), page, para: pn });
    }
  }
  return found;
}

/** In whole words. */
function around(text: string, { start, end }: PersonMatch): string {
  // A match at 100 to 110 is cut from the last space at or before 30 to the first at or after 180.
  // Near either end of the text no space is found, and the snippet runs to that end.
  const to = text.indexOf(' ', end + CONTEXT);
  return text.slice(text.lastIndexOf(' ', start - CONTEXT) + 1, to < 0 ? undefined : to);
}
