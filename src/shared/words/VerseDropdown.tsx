/*
 * Lists verse references with their texts under a heading that can be folded, and opens the verse
 * that is clicked. References stay strings throughout; verseOf turns one into a place only when
 * its text or its target is needed. What the user types narrows the full list first, and the
 * result is then cut to the number of rows allowed. The caller owns the list and removes it in
 * onClose, while folding and filter text live here.
 */
import type { VerseRef } from '@core/bible/references/scriptureRef';
import type { EnglishRef } from '@core/bible/versification';
import { findTyped } from '@core/search/findTyped';
import CloseIcon from '@mui/icons-material/Close';
import IconButton from '@mui/material/IconButton';
import { type MouseEvent, useState } from 'react';
import { findVerseText } from '@/scripture/bibleService';
import { openAtVerse } from '@/scripture/navigation';
import { useVersePopup } from '@/scripture/popup/useVersePopup';
import { parseVerseLabel } from '@/scripture/verseRef';
import styles from './VerseDropdown.module.css';

/**
 * The two additions are optional, so a plain VerseRef fits as well.
 */
type ListedVerse = VerseRef & Partial<Pick<EnglishRef, 'title' | 'heb'>>;

interface Props {
  title: string;
  subtitle?: string;
  /** As "John 3:16". */
  refs: readonly string[] | null | undefined;
  /**
   * Closing is left to the caller; the arrow in the heading only folds the list.
   */
  onClose(): void;
  /** In place of the pop-up, or of the Bible where there is none. */
  onOpen?(ref: string, event: MouseEvent): void;
  /** The English verse of a reference that has Hebrew numbers. */
  verseOf?(ref: string): ListedVerse | null;
  /** Of the texts; the KJV without it. */
  version?: string;
  /** How often the verse was counted. */
  countOf?(ref: string): number;
  /**
   * Limits the rows drawn, 80 by default, and not the number in the heading, which counts all the
   * references.
   */
  max?: number;
  /**
   * False hides the field even for a long list.
   */
  filter?: boolean;
  /**
   * Also the beginning of the test id of each row, which adds "-verse".
   */
  testid?: string;
}

/**
 * The field appears from nine verses on; eight or fewer can be taken in without it.
 */
const FILTER_FROM = 9;

/** The verses behind a number or a bar, each with its text. */
export function VerseDropdown(props: Props) {
  const { title, subtitle, refs, onClose } = props;
  // Gives null for a label that it cannot read. Such a row stays in the list, without a text.
  const verseOf: (ref: string) => ListedVerse | null = props.verseOf ?? parseVerseLabel;
  // The default of 1 keeps the count out of sight, since a row shows it only above 1.
  const { max = 80, filter = true, testid = 'verse-dropdown', countOf = () => 1 } = props;
  const [isOpen, setOpen] = useState(true);
  const [typed, setTyped] = useState('');
  const popup = useVersePopup();
  // Null and undefined both count as no verses. The references should be distinct, because each
  // one is the React key of its row.
  const all = refs ?? [];

  // Used for the rows and for the filter alike, so the user can search exactly the words that are
  // shown.
  function textOf(ref: string): string {
    const place = verseOf(ref);
    if (!place) return '';
    // Has to come before the lookup: a psalm's title has no English verse whose text could be
    // found.
    if (place.title) return 'The psalm’s title, which the English Bible does not number.';
    const { book, chapter, verse } = place;
    const text = findVerseText(book, chapter, Number(verse), props.version) ?? '';
    // Only the braces go; the words between them stay.
    return text.replace(/[{}]/g, '');
  }

  // The caller's onOpen comes first and gets even a reference that could not be read. Without it
  // the pop-up is used, and where there is none the Bible opens at the verse. An unreadable
  // reference then does nothing.
  function open(ref: string, event: MouseEvent) {
    const place = verseOf(ref);
    if (props.onOpen) props.onOpen(ref, event);
    else if (place && popup) {
      const { book, chapter, verse, heb } = place;
      // The Hebrew numbers travel with the English verse, as the place is given in English
      // numbering.
      popup.showPopup(book, chapter, verse, event, null, null, { heb });
    } else if (place) openAtVerse('bible', place);
  }

  // Blanks alone do not count as a filter, but the field keeps them as typed.
  const wanted = typed.trim();
  // Works on all references and not just on the rows drawn, so a verse beyond the limit can be
  // reached by typing. If 100 of 200 match, 80 are shown with the note "The first 80 of 100". The
  // line break keeps the reference apart from the text.
  const listed = wanted ? findTyped(all, wanted, (ref) => `${ref}\n${textOf(ref)}`) : all;

  return (
    <section data-testid={testid} className={styles.list}>
      <header>
        <button
          type="button"
          aria-expanded={isOpen}
          aria-label={isOpen ? 'Collapse the verses' : 'Expand the verses'}
          title={isOpen ? 'Collapse' : 'Expand'}
          onClick={() => setOpen(!isOpen)}
        >
          {isOpen ? '▾' : '▸'}
        </button>
        <h4>
          {title} — {all.length} {all.length === 1 ? 'verse' : 'verses'}
        </h4>
        <IconButton size="small" title="Close" aria-label="Close the verse list" onClick={onClose}>
          <CloseIcon fontSize="small" />
        </IconButton>
      </header>
      {isOpen && (
        <>
          {subtitle && <p>{subtitle}</p>}
          {filter && all.length >= FILTER_FROM && (
            <input
              type="search"
              placeholder="Filter these verses…"
              aria-label="Filter these verses"
              value={typed}
              onChange={({ target }) => setTyped(target.value)}
            />
          )}
          <ul>
            {listed.slice(0, max).map((ref) => (
              <li key={ref}>
                <button
                  type="button"
                  data-testid={`${testid}-verse`}
                  onClick={(event) => open(ref, event)}
                >
                  <b>{ref}</b> {countOf(ref) > 1 && `(${countOf(ref)} times) `}
                  {textOf(ref)}
                </button>
              </li>
            ))}
          </ul>
          {listed.length > max && (
            <p>
              The first {max} of {listed.length}; filter to narrow them.
            </p>
          )}
          {all.length > 0 && listed.length === 0 && <p>No verse matches the filter.</p>}
        </>
      )}
    </section>
  );
}
