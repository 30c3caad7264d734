/*
 * Takes one book out of a lesson's list in the studio, and offers an undo that puts it back at its
 * old place.
 */
import { offerUndoOnPage } from '../curricula/offerUndoOnPage';
import type { Studio } from '../studio/studioState';
import type { LessonBook } from './lesson';

/** With what the teacher has quoted of it. */
export function removeBook(
  studio: Studio,
  field: 'standardLesson' | 'socraticLesson',
  book: LessonBook,
): void {
  // Read anew at each call, so that an undo keeps what has changed in the lesson since.
  const read = () => studio.get()[field].books;
  const write = (books: LessonBook[]) => studio.set({ [field]: { ...studio.get()[field], books } });
  const at = read().indexOf(book);
  write(read().toSpliced(at, 1));
  const origin = field === 'standardLesson' ? 'standardOrigin' : 'socraticOrigin';
  offerUndoOnPage(studio, origin, 'Book removed', () => write(read().toSpliced(at, 0, book)));
}
