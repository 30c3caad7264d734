import {
  type LibraryBookTags,
  type LibraryTagGroup,
  libraryTags,
} from '@/shared/library/libraryTags';

const { normalizeTag } = libraryTags;

/** A group whose tag or any passage has the words stays whole, as does a book whose title has them. */
export function filterBooks(books: LibraryBookTags[], selected: string, search: string) {
  const words = search.trim().toLowerCase();
  const hasWords = (text = '') => text.toLowerCase().includes(words);
  const isSelected = ({ tag }: LibraryTagGroup) =>
    !selected || normalizeTag(tag) === normalizeTag(selected);
  const isFound = ({ tag, entries }: LibraryTagGroup) =>
    hasWords(tag) || entries.some(({ snippet }) => hasWords(snippet));

  return books.flatMap((book) => {
    const groups = book.groups.filter(
      (group) => isSelected(group) && (hasWords(book.bookTitle) || isFound(group)),
    );
    return groups.length > 0 ? { ...book, groups } : [];
  });
}
