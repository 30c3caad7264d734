import type { PassageRow } from './passages';
import type { LibraryQuery } from './readQuery';

const MOST_OF_ONE_BOOK = 4;

/**
 * First what the man who is asked for says where his book explains the chapter, then what else he says.
 * `explaining` has the sections that explain the chapters of the question.
 */
export function orderAnswers<Answer extends PassageRow>(
  answers: Answer[],
  { references, writer }: LibraryQuery,
  explaining: ReadonlySet<number>,
): Answer[] {
  const byWriter = answers.filter(({ author }) => writer?.isAsked(author));
  // By him or his fellow authors.
  const inOwnBook = answers.filter(
    ({ sectionId, author, bookAuthor }) =>
      explaining.has(sectionId) &&
      author !== '' &&
      bookAuthor.includes(author) &&
      writer?.isAsked(bookAuthor),
  );
  const asksForChapters = references.every(({ verses }) => verses.length === 0);
  if (asksForChapters) inOwnBook.sort((a, b) => a.id - b.id);
  return [...new Set([inOwnBook, byWriter, answers].flatMap(fewOfEachBook))];
}

/** The best few of each book come first, so that no book fills the list while others have something. */
function fewOfEachBook<Answer extends PassageRow>(sorted: Answer[]): Answer[] {
  const counts = new Map<number, number>();
  const first: Answer[] = [];
  const more: Answer[] = [];
  for (const passage of sorted) {
    const count = counts.get(passage.bookId) ?? 0;
    counts.set(passage.bookId, count + 1);
    (count < MOST_OF_ONE_BOOK ? first : more).push(passage);
  }
  return [...first, ...more];
}
