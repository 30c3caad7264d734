import { marks } from '@contract/marks';
import { plural } from '@core/text/plural';
import TagIcon from '@mui/icons-material/Tag';
import { Chip, TextField } from '@mui/material';
import { useState, useSyncExternalStore } from 'react';
import { openScreen } from '@/kit/openScreen';
import {
  type LibraryBookTags,
  libraryTags,
  type TagEntry,
  tagTarget,
} from '@/shared/library/libraryTags';
import { filterBooks } from './filterBooks';
import styles from './LibraryHashtags.module.css';

export default function LibraryHashtags() {
  useSyncExternalStore(libraryTags.subscribe, libraryTags.getAll);
  const [chosen, setChosen] = useState('');
  const [search, setSearch] = useState('');
  const tags = libraryTags.allTags();
  const books = libraryTags.getLibraryGrouped();
  const markCount = tags.reduce((sum, { count }) => sum + count, 0);
  const shown = filterBooks(books, chosen, search);

  const openPassage = (entry: TagEntry) => openScreen('LIBRARY', tagTarget(entry));

  return (
    <div className={styles.screen}>
      <header className={styles.header} {...{ [marks.moduleHeader]: '' }}>
        <TagIcon />
        <h1>Library Hashtags</h1>
        <span>
          {plural(tags.length, 'tag')} · {plural(markCount, 'mark')} ·{' '}
          {plural(books.length, 'book')}
        </span>
      </header>
      {tags.length === 0 ? (
        <p className="qm-notice">
          No library hashtags yet. Open a book, hover a paragraph, and use<b> + #tag</b> to mark it.
          Everything you tag collects here, grouped by the book it came from.
        </p>
      ) : (
        <div className={styles.body}>
          <TextField
            fullWidth
            size="small"
            placeholder="Search tags, books, passages…"
            value={search}
            onChange={(event) => setSearch(event.target.value)}
          />
          <TagChips tags={tags} chosen={chosen} onChoose={setChosen} />
          {shown.map((book) => (
            <BookCard key={book.bookId} book={book} onOpen={openPassage} />
          ))}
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
  onChoose(tag: string): void;
}

function TagChips({ tags, chosen, onChoose }: TagChipsProps) {
  return (
    <div className={styles.chips}>
      {tags.map(({ tag, count }) => {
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
}

function BookCard({ book, onOpen }: { book: LibraryBookTags; onOpen(entry: TagEntry): void }) {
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
          {entries.map((entry) => (
            <button
              key={entry.id}
              type="button"
              onClick={() => onOpen({ ...entry, bookId: book.bookId })}
            >
              {entry.snippet || '(passage)'}
            </button>
          ))}
        </div>
      ))}
    </section>
  );
}
