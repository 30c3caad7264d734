/*
 * Renders one paragraph in one of two forms. If the wanted passage is found, the paragraph is
 * split into before, passage and after, and the passage gets the data-passage attribute by which
 * the reader scrolls to it. Otherwise its scripture tags become links that open the verse popup.
 * Search terms are marked in both forms, though not inside a link.
 */
import { memo, type SyntheticEvent } from 'react';
import { useVersePopup } from '@/scripture/popup/useVersePopup';
import { asLink } from '@/utils/asLink';
import styles from './CommentaryReader.module.css';
import {
  cleanPageText,
  highlightPassage,
  linkScriptureTags,
  markTerms,
  readReference,
} from './pageText';

interface Props {
  text: string;
  highlight?: string;
  terms?: readonly string[];
}

export const PageParagraph = memo(function PageParagraph({ text, highlight, terms = [] }: Props) {
  const popup = useVersePopup();
  const cleaned = cleanPageText(text);
  // A paragraph that is empty once cleaned leaves no gap on the page.
  if (!cleaned) return null;

  const marked = (words: string) =>
    [...markTerms(words, terms).entries()].map(([at, piece]) =>
      at % 2 ? (
        <mark key={at} className="qm-noinvert">
          {piece}
        </mark>
      ) : (
        piece
      ),
    );

  // Falsy both without a highlight and when the words are not here. Finding the passage drops the
  // scripture tags, so the framed form has no links.
  const passage = highlight && highlightPassage(cleaned, highlight);
  if (passage) {
    return (
      <p>
        {marked(passage[0])}{' '}
        <span className={styles.passage} data-passage="">
          {marked(passage[1])}
        </span>{' '}
        {marked(passage[2])}
      </p>
    );
  }

  function open(ref: string, event: SyntheticEvent): void {
    event.stopPropagation();
    // A reference that does not parse opens nothing.
    const found = readReference(ref);
    if (found)
      popup?.showPopup(
        found.book,
        found.chapter,
        found.verse,
        event,
        found.rangeEnd,
        found.commaVerse,
      );
  }

  return (
    <p>
      {[...linkScriptureTags(cleaned).entries()].map(([at, { text, ref }]) =>
        ref === undefined ? (
          <span key={at}>{marked(text)}</span>
        ) : (
          <span
            key={at}
            className="scripture-link scripture-link-bold"
            {...asLink((event) => open(ref, event))}
          >
            {text}
          </span>
        ),
      )}
    </p>
  );
});
