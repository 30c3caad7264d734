/*
 * Joins the strip of open books, the reader and the book picker for one Library tab. The opener
 * supplies the book and its start, and picks and closes go back to it; the tab's navigation data
 * adds the chapter or verse to begin at. The shown book's id is mirrored in the key-value store
 * for as long as the book is on screen.
 */
import type { BookId } from '@core/books/types';
import { Box } from '@mui/material';
import { useCallback, useEffect, useState } from 'react';
import { openScreen } from '@/kit/openScreen';
import type { ScreenProps } from '@/kit/screenProps';
import { useNotedPlace } from '@/kit/useTabPlace';
import { resolveBook } from '@/shared/library/catalog';
import { closeOpenBook } from '@/shared/library/openBooks';
import { kvStore } from '@/store/kvStore';
import { afterPaint } from '@/utils/afterPaint';
import type { BookOpener, OpenerState } from '../opening/bookOpener';
import { LibraryReader } from '../reader/LibraryReader';
import { BookPicker } from './BookPicker';
import { CitedBookArea } from './CitedBookArea';
import { OpenBooksStrip } from './OpenBooksStrip';

const SHOWN_BOOK_KEY = 'qm_library_reader_book';
const SENT_FROM_NOTES_KEY = 'qm_notes_sent_to';

interface Props {
  screen: ScreenProps<'LIBRARY'>;
  /**
   * The shelves state has no shown book, so the parent may render this view only once one is set.
   */
  shown: NonNullable<OpenerState['shown']>;
  opener: BookOpener;
}

/** The row of open books, and under it the reader. */
export function OpenBookView({ shown, opener, screen }: Props) {
  const { navigationData, savedPlace } = screen;
  const { record, book, start } = shown;
  const [isPicking, setPicking] = useState(false);
  const notePlace = useNotedPlace(screen);
  // While the next book loads, the tab's data is already that book's.
  const isOwnData = resolveBook(String(navigationData?.openBookId))?.id === record.id;
  // Data that belongs to another book yields an empty object, so its chapter and verse never reach
  // the reader of this one.
  const { chapter, bibleBook, verse } = (isOwnData && navigationData) || {};

  useEffect(() => {
    const cancel = afterPaint(() => kvStore.setItem(SHOWN_BOOK_KEY, String(record.id)));
    // A write still waiting for the paint is cancelled first; otherwise it could put the key back
    // after the removal.
    return () => {
      cancel();
      kvStore.removeItem(SHOWN_BOOK_KEY);
    };
  }, [record]);

  function backToNotes() {
    // Removed before leaving, so the way back is offered once for each time the notes sent the
    // user here.
    kvStore.removeItem(SENT_FROM_NOTES_KEY);
    openScreen('NOTES');
  }

  // The workspace knows this tab by the name that its book was asked for, which may be a slug.
  const askedFor = isOwnData ? (navigationData?.openBookId as BookId) : record.id;
  // A link within this book is sent under the name the tab was asked for. If the tab was opened as
  // 'book-2' and the link says 2, it goes out as 'book-2' with its other fields unchanged. Links
  // to other books or screens pass through as they are.
  const open = useCallback<typeof openScreen>(
    (moduleKey, data, where) => {
      // Object() turns absent data into an empty object, so the destructuring cannot throw.
      const { openBookId } = Object(data);
      const isThisBook = moduleKey === 'LIBRARY' && resolveBook(openBookId)?.id === record.id;
      if (isThisBook) openScreen('LIBRARY', { ...data, openBookId: askedFor }, where);
      else openScreen(moduleKey, data, where);
    },
    [askedFor, record],
  );

  return (
    <Box sx={{ display: 'flex', flexDirection: 'column', height: '100%' }}>
      <OpenBooksStrip
        activeId={record.id}
        onPick={({ id }) => {
          // A strip entry is not a catalogue record, which the opener needs; an entry that no
          // longer resolves is ignored.
          const picked = resolveBook(id);
          if (picked) opener.openFromShelf(picked);
        }}
        onClose={(id) => {
          closeOpenBook(id);
          // Only closing the shown book sends the tab back to the shelves. Closing another just
          // removes its chip.
          if (resolveBook(id)?.id === record.id) opener.closeBook();
        }}
        onAdd={() => setPicking(true)}
      />
      <CitedBookArea record={record} book={book}>
        <LibraryReader
          key={record.id}
          bookData={book}
          onBack={opener.closeBook}
          onBackToNotes={
            kvStore.getItem(SENT_FROM_NOTES_KEY) === 'LIBRARY' ? backToNotes : undefined
          }
          onOpen={open}
          initialSectionIndex={start.section}
          searchHighlight={start.highlight}
          initialChapter={Number(chapter) || null}
          initialBibleBook={String(bibleBook ?? '')}
          initialVerse={Number(verse) || null}
          initialTarget={start.target}
          initialHits={start.hits}
          savedPlace={savedPlace}
          onPlace={notePlace}
        />
      </CitedBookArea>
      <BookPicker
        open={isPicking}
        onPick={opener.openFromShelf}
        onClose={() => setPicking(false)}
      />
    </Box>
  );
}
