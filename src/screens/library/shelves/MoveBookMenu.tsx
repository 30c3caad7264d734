/*
 * Shows a menu at a book's cover with the collections it can move to, the current one marked. A
 * choice closes the menu and writes the assignment to storage with an undo; the parent is told
 * only of the closing.
 */
import type { CatalogBook } from '@contract/libraryCatalog';
import { ALL_BOOKS } from '@core/books/collections';
import { ListSubheader, Menu, MenuItem } from '@mui/material';
import { closeThen } from '@/kit/closeThen';
import { Emoji } from '@/kit/Emoji';
import { withUndo } from '@/kit/withUndo';
import { assignBook, collectionOf, shelfKeyOf } from './collections';
import type { Collections } from './useCollections';

interface Props {
  book: CatalogBook;
  cover: HTMLElement;
  collections: Pick<Collections, 'list' | 'assignments'>;
  /**
   * The menu is open for as long as it is mounted, so the parent has to unmount it here.
   */
  onClose(): void;
}

/** For who can't drag a cover onto its collection. */
export function MoveBookMenu({ book, cover, collections, onClose }: Props) {
  const { list, assignments } = collections;
  // For a book never placed by hand this is the guessed collection, so a guess can be marked as
  // well.
  const current = collectionOf(book, assignments);
  return (
    <Menu open anchorEl={cover} onClose={onClose}>
      <ListSubheader>Move to</ListSubheader>
      {list
        .filter(({ id }) => id !== ALL_BOOKS)
        .map(({ id, icon, name }) => (
          <MenuItem
            key={id}
            dense
            selected={id === current}
            onClick={() =>
              closeThen(onClose, () =>
                withUndo(`Moved to “${name}”`, () => assignBook(shelfKeyOf(book), id)),
              )
            }
          >
            <Emoji>{icon}</Emoji>&nbsp;{name}
          </MenuItem>
        ))}
    </Menu>
  );
}
