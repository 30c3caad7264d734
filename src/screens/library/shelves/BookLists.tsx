/*
 * Shows books as rows of buttons, either in one flat list or under the headings of their
 * collections. The groups reuse the flat list for their contents. Which group is open is the
 * parent's state: a heading reports the id to open, or undefined to close, so at most one group
 * with a given id is unfolded.
 */
import type { CatalogBook } from '@contract/libraryCatalog';
import { marks } from '@contract/marks';
import { bookShortTitle } from '@core/books/catalog';
import { ALL_BOOKS } from '@core/books/collections';
import { Emoji } from '@/kit/Emoji';
import styles from './BookLists.module.css';
import { collectionOf } from './collections';
import type { Collections } from './useCollections';

interface Props {
  books: CatalogBook[];
  onOpen(book: CatalogBook): void;
}

/**
 * Authors appear only on request and only where the book has one. The groups below do not ask for
 * them.
 */
export function BookList({ books, onOpen, withAuthors }: Props & { withAuthors?: boolean }) {
  return (
    <ul className={styles.list} {...{ [marks.matches]: '' }}>
      {books.map((book) => (
        <li key={book.id}>
          <button type="button" className={styles.row} onClick={() => onOpen(book)}>
            {bookShortTitle(book)}
            {withAuthors && book.author && <small>{book.author}</small>}
          </button>
        </li>
      ))}
    </ul>
  );
}

interface GroupProps extends Props {
  collections: Collections;
  /**
   * Undefined when all the groups are closed.
   */
  openId?: string;
  onToggle(openId?: string): void;
}

export function CollectionGroups({ books, collections, openId, onToggle, onOpen }: GroupProps) {
  return collections.list.map(({ id, icon, name }) => {
    const own = books.filter((book) => collectionOf(book, collections.assignments) === id);
    // The collection of all books would repeat the others, and an empty one would open onto
    // nothing, so neither gets a heading. The number in a heading counts the given books, not the
    // whole collection.
    if (id === ALL_BOOKS || own.length === 0) return null;
    const isOpen = id === openId;
    return (
      <section key={id}>
        <button
          type="button"
          className={styles.group}
          aria-expanded={isOpen}
          onClick={() => onToggle(isOpen ? undefined : id)}
        >
          <Emoji>{icon}</Emoji>
          <b>{name}</b>
          <small>{own.length}</small>
          <i>{isOpen ? '−' : '+'}</i>
        </button>
        {isOpen && <BookList books={own} onOpen={onOpen} />}
      </section>
    );
  });
}
