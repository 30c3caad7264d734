/*
 * Shows all library hashtags on one page: totals in the head, a search field, chips to choose a
 * tag, and a card for each book with its marked passages. The tag store and the catalogue supply
 * the data, and a change in either groups the books anew. The page itself holds just the chosen
 * tag and the search text, by which `filterBooks` narrows the cards. A click on a passage opens
 * the Library there.
 */
import { plural } from '@core/text/plural';
import TagIcon from '@mui/icons-material/Tag';
import { Button, Chip, TextField } from '@mui/material';
import { memo, useDeferredValue, useMemo, useState, useSyncExternalStore } from 'react';
import { LongList } from '@/kit/LongList';
import { openScreen } from '@/kit/openScreen';
import { ScreenHead } from '@/kit/ScreenHead';
import { useLibraryCatalog } from '@/shared/library/CatalogGate';
import {
  type LibraryBookTags,
  libraryTags,
  type TagEntry,
  tagTarget,
} from '@/shared/library/libraryTags';
import { filterBooks } from './filterBooks';
import styles from './LibraryHashtags.module.css';

/**
 * Lists are nested, so there are two row heights: this one for the cards, and ROW_HEIGHT for the
 * passages under each tag.
 */
const CARD_HEIGHT = 300;
const CARDS_AT_ONCE = 6;
const ROW_HEIGHT = 28;

/**
 * The entry must carry the id of its book, which BookCard adds on the click.
 */
const openPassage = (entry: TagEntry) => openScreen('LIBRARY', tagTarget(entry));

export default function LibraryHashtags() {
  // getAll has to return the same value until a tag changes, since React compares snapshots by
  // identity and would render without end. `all` is not read below; it only tells the memos when
  // to group again.
  const all = useSyncExternalStore(libraryTags.subscribe, libraryTags.getAll);
  const catalog = useLibraryCatalog();
  // Holds the normalised name that a chip sends. While it is empty, groups of every tag pass the
  // filter.
  const [chosen, setChosen] = useState('');
  const [search, setSearch] = useState('');
  // What is typed shows at once, and the list follows.
  const sought = useDeferredValue(search);
  // biome-ignore lint/correctness/useExhaustiveDependencies: the tags are grouped from these.
  const tags = useMemo(() => libraryTags.allTags(), [all]);
  // biome-ignore lint/correctness/useExhaustiveDependencies: as above; the catalogue names the authors.
  const books = useMemo(() => libraryTags.getLibraryGrouped(), [all, catalog]);
  // Summed over all tags, not the filtered ones, so the totals in the head stand still during a
  // search.
  const markCount = tags.reduce((sum, { count }) => sum + count, 0);
  // Works from the deferred text, so a keystroke does not wait for the filter. The memo also keeps
  // the same array in between, which lets BookCards skip that render.
  const shown = useMemo(() => filterBooks(books, chosen, sought), [books, chosen, sought]);

  // There are two empty states. Without any tags the page explains how to make one and offers no
  // search; when only the filter finds nothing, the field and chips stay, so that it can be
  // changed.
  return (
    <div className="qm-page">
      <ScreenHead
        back={<TagIcon htmlColor="var(--qm-hashtag)" />}
        title="Library Hashtags"
        note={[
          plural(tags.length, 'tag'),
          plural(markCount, 'mark'),
          plural(books.length, 'book'),
        ].join(' · ')}
      />
      {tags.length === 0 ? (
        <div className="qm-notice">
          <p>
            <b>No library hashtags yet.</b> Open a book, hover a paragraph, and use
            <b> + #tag</b> to mark it. Everything you tag collects here, grouped by the book it came
            from.
          </p>
          <Button variant="outlined" onClick={() => openScreen('LIBRARY')}>
            Open the Library
          </Button>
        </div>
      ) : (
        <div className={styles.body}>
          <TextField
            fullWidth
            size="small"
            type="search"
            placeholder="Search tags, books, passages…"
            value={search}
            onChange={(event) => setSearch(event.target.value)}
          />
          <TagChips tags={tags} chosen={chosen} onChoose={setChosen} />
          <BookCards books={shown} />
          {shown.length === 0 && <p className="qm-notice">Nothing matches.</p>}
        </div>
      )}
    </div>
  );
}

interface TagChipsProps {
  tags: { tag: string; count: number }[];
  /** Normalised; empty for none. */
  chosen: string;
  /**
   * Gets the normalised name, or an empty string to lift the choice.
   */
  onChoose(tag: string): void;
}

/**
 * Typing does not render the chips again: `tags` is memoised and the state setter keeps its
 * identity.
 */
const TagChips = memo(({ tags, chosen, onChoose }: TagChipsProps) => {
  return (
    <div className={styles.chips}>
      {tags.map(({ tag, count }) => {
        // The chip shows the tag as spelled in the store, but choices are compared in normalised
        // form. A click on the chosen chip sends an empty string, and so works as a switch.
        const name = libraryTags.normalizeTag(tag);
        return (
          <Chip
            key={name}
            size="small"
            label={`#${tag} (${count})`}
            aria-pressed={name === chosen}
            onClick={() => onChoose(name === chosen ? '' : name)}
          />
        );
      })}
      {chosen && (
        <Chip size="small" variant="outlined" label="show all" onClick={() => onChoose('')} />
      )}
    </div>
  );
});

/**
 * Keyed by the book's id, not its position, because filtering moves cards up and down the list.
 */
const BookCards = memo(({ books }: { books: LibraryBookTags[] }) => (
  <LongList
    items={books}
    rowHeight={CARD_HEIGHT}
    blockSize={CARDS_AT_ONCE}
    className={styles.cards}
  >
    {(book) => <BookCard key={book.bookId} book={book} />}
  </LongList>
));

/**
 * `count` needs no recount after a search, as the filter keeps or drops whole groups. A mark
 * without a snippet still gets a label, so that its button can be seen and clicked.
 */
function BookCard({ book }: { book: LibraryBookTags }) {
  return (
    <section className={styles.card}>
      <header>
        <h2>{book.bookTitle}</h2>
        {book.author && <p>{book.author}</p>}
      </header>
      {book.groups.map(({ tag, count, entries }) => (
        <div key={tag}>
          <h3>
            #{tag} <span>· {count}</span>
          </h3>
          <LongList items={entries} rowHeight={ROW_HEIGHT}>
            {(entry) => (
              <button
                key={entry.id}
                type="button"
                onClick={() => openPassage({ ...entry, bookId: book.bookId })}
              >
                {entry.snippet || '(passage)'}
              </button>
            )}
          </LongList>
        </div>
      ))}
    </section>
  );
}
