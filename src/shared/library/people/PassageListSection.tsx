/*
 * Shows a button that unfolds the books with passages on a person, and under them the passages of
 * one book at a time. Nothing is fetched before the first click, which stores the promise in
 * state. `useSettled` turns it into undefined while it is pending, null when there is no list, or
 * the mentions, and these choose between spinner, message and books. `field` picks which list of
 * the loaded file is shown.
 */
import type { MentionBook, PersonMentions } from '@contract/people';
import ExpandLessIcon from '@mui/icons-material/ExpandLess';
import ExpandMoreIcon from '@mui/icons-material/ExpandMore';
import { Button, CircularProgress } from '@mui/material';
import { use, useState } from 'react';
import { useSettled } from '@/kit/useSettled';
import { CardSection, OpenScreen } from './cardParts';
import styles from './PersonCard.module.css';
import { citeLabel, citeTarget, loadPersonMentions } from './peopleIndex';
import { counted } from './personText';

const MOST_PASSAGES = 200;

interface Props {
  title: string;
  label: string;
  personId: string;
  field: keyof PersonMentions;
}

export function PassageListSection({ title, label, personId, field }: Props) {
  const [isOpen, setOpen] = useState(false);
  const [load, setLoad] = useState<Promise<PersonMentions | null>>();
  const mentions = useSettled(load);

  function toggle() {
    // Later clicks reuse the stored promise, so folding and unfolding does not ask for the list
    // again.
    setLoad(load ?? loadPersonMentions(personId));
    setOpen(!isOpen);
  }

  return (
    <CardSection title={title}>
      <Button
        size="small"
        aria-expanded={isOpen}
        endIcon={isOpen ? <ExpandLessIcon /> : <ExpandMoreIcon />}
        onClick={toggle}
      >
        {label}
      </Button>
      {isOpen && mentions === undefined && <CircularProgress size={18} />}
      {isOpen && mentions === null && (
        <p className={styles.small}>The list of passages could not be loaded.</p>
      )}
      {isOpen && mentions && <Books books={mentions[field] ?? []} />}
    </CardSection>
  );
}

function Books({ books }: { books: MentionBook[] }) {
  // Holds the book object itself and compares by identity, so opening one book folds the other.
  const [unfolded, setUnfolded] = useState<MentionBook | null>(null);
  return (
    <div className={styles.passages}>
      {books.map((book) => (
        <div key={book.book}>
          <button
            type="button"
            aria-expanded={book === unfolded}
            onClick={() => setUnfolded(book === unfolded ? null : book)}
          >
            {citeLabel(book)}
            <small>{counted(book.count, 'passage')}</small>
          </button>
          {book === unfolded && <Passages book={book} />}
        </div>
      ))}
    </div>
  );
}

function Passages({ book }: { book: MentionBook }) {
  const open = use(OpenScreen);
  // With 250 passages this is 50, and the closing line names them; with 200 or fewer it is zero or
  // negative and the line is left out.
  const left = book.passages.length - MOST_PASSAGES;
  return (
    <>
      {book.passages.slice(0, MOST_PASSAGES).map(({ snippet, page, para }) => {
        // The book gives the id and version key, the passage its own snippet and paragraph.
        // Without a target the click does nothing.
        const target = citeTarget({ ...book, snippet }, para);
        return (
          <button
            key={`${para} ${snippet}`}
            type="button"
            className={styles.passage}
            onClick={() => target && open('LIBRARY', target)}
          >
            …{snippet}…{page ? <small>p. {page}</small> : null}
          </button>
        );
      })}
      {left > 0 && (
        <p className={styles.small}>{left} more in this book; open it and search for the name.</p>
      )}
    </>
  );
}
