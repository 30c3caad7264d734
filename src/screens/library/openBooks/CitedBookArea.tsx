/*
 * Turns a catalogue record and its loaded book into a citation source, and registers that in the
 * shared citation state while the tab is visible. A press or focus inside claims it back from
 * another reader, and the effect's cleanup gives it up again.
 */
import type { CatalogBook } from '@contract/libraryCatalog';
import { bookMetaOf } from '@core/books/readerBook';
import type { ReaderBook } from '@core/books/types';
import { Box } from '@mui/material';
import { type ReactNode, useEffect, useEffectEvent, useMemo } from 'react';
import type { CitationSource } from '@/kit/citationSource';
import { useTabVisible } from '@/kit/tabVisible';
import { useCitation } from '@/shared/library/citations/useCitation';

interface Props {
  record: CatalogBook;
  book: ReaderBook;
  children: ReactNode;
}

/**
 * Holds the reader, and makes its book the page's citation source. The page has only one, so of
 * several readers it belongs to the one last shown or used.
 */
export function CitedBookArea({ record, book, children }: Props) {
  const { citationSource, setCitationSource, clearCitationSource } = useCitation();
  // Ownership is tested by identity, so this object must stay the same until the record or the
  // book changes.
  const source = useMemo(() => sourceOf(record, book), [record, book]);
  const isVisible = useTabVisible();
  const claim = () => citationSource !== source && setCitationSource(source);
  // An effect event reads the current owner without making it a dependency. As a dependency,
  // another reader's claim would rerun the effect and take the source straight back.
  const release = useEffectEvent((own: CitationSource) => {
    if (citationSource === own) clearCitationSource();
  });

  useEffect(() => {
    if (!isVisible) return;
    setCitationSource(source);
    return () => release(source);
  }, [source, isVisible, setCitationSource]);

  return (
    <Box
      data-testid="library-reader"
      data-book-id={record.id}
      sx={{ flex: 1, minHeight: 0 }}
      onPointerDownCapture={claim}
      onFocusCapture={claim}
    >
      {children}
    </Box>
  );
}

function sourceOf(record: CatalogBook, book: ReaderBook): CitationSource {
  // Fields from the loaded book override those of the record.
  const { author, title, year, publisher, place } = { ...record, ...bookMetaOf(book) };
  const chapters = book.sections ?? book.chapters;
  return { id: record.id, author, title, year, publisher, place, chapters };
}
