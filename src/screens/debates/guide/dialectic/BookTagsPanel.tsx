/*
 * Lists claims about one verse drawn from a small set of library books, each with its quotation
 * and a link to its place in the book. The verse string is parsed and formatted again into a key,
 * and that key picks the tags from the loaded data. The panel stays hidden until there are books
 * and a readable verse, but a verse without tags still gets a note.
 */
import { bookTagsForVerse } from '@core/debates/evolution';
import { formatVerseKey, parseDebateRef } from '@core/debates/references';
import { useMemo } from 'react';
import { Quotation } from '@/kit/Quotation';
import { useSettled } from '@/kit/useSettled';
import { loadBookTags } from '@/shared/debates/evolutionData';
import guide from '../guide.module.css';
import { LinkButton } from '../guideParts';
import type { GuideProps } from '../guideProps';

/**
 * Used in the caption and, in lower case, in each tag's source line, so both make the same
 * statement.
 */
const VERIFIED = 'Machine-extracted, verified';

/** What some books of the library claim about a verse. */
export function BookTagsPanel({
  verse,
  onOpen,
}: {
  verse: string;
  onOpen: GuideProps['onOpenBook'];
}) {
  // The empty dependency list loads once per mount and hands useSettled the same value on later
  // renders.
  const bookTags = useSettled(useMemo(loadBookTags, []));
  const ref = parseDebateRef(verse);
  if (!bookTags?.books.length || !ref) return null;
  // The normalised form serves both the lookup and the empty note, so the note names exactly what
  // was searched for.
  const key = formatVerseKey(ref);
  const tags = bookTagsForVerse(bookTags, key);
  const { books, provenance } = bookTags;

  return (
    <section data-testid="book-tags">
      <h3>From books ({tags.length})</h3>
      <p className={guide.caption} data-testid="book-tags-note">
        {VERIFIED}. Pilot layer from {books.length} books only (
        {books.map(({ title }) => title).join('; ')}); each line was proposed by{' '}
        {provenance.proposer} and kept only after {provenance.verifier} supported it against the
        printed paragraph. Not reviewed by a person. It does not say the writer is right.
      </p>
      {tags.length === 0 && (
        <p data-testid="book-tags-none">
          No tag for {key} in the pilot books. That says nothing about the rest of the library.
        </p>
      )}
      {tags.map(({ book, pn, claim, quote }) => (
        <div key={`${book.id}:${pn}:${claim}`} className={guide.speech} data-testid="book-tag">
          <p className={guide.capitals}>
            {[
              [book.title, book.author].filter(Boolean).join(', '),
              book.year,
              book.kind,
              VERIFIED.toLowerCase(),
            ]
              .filter(Boolean)
              .join(' · ')}
          </p>
          <p>{claim}</p>
          <p className={guide.words}>
            <Quotation words={quote} />
          </p>
          <LinkButton data-testid="book-tag-open" onClick={() => onOpen?.(book.id, pn, quote)}>
            Open in the book
          </LinkButton>
        </div>
      ))}
    </section>
  );
}
