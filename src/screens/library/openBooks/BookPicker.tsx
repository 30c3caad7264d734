/*
 * Offers a sheet in which the user narrows the library catalogue by title and picks a book. The
 * typed text filters the list on each render, and a pick hands the record to the parent, then asks
 * it to close the sheet. The parent owns the open flag; only the text is kept here.
 */
import type { CatalogBook } from '@contract/libraryCatalog';
import { Box, Button, TextField, Typography } from '@mui/material';
import { useState } from 'react';
import { AnchoredSheet } from '@/kit/AnchoredSheet';
import { useLibraryCatalog } from '@/shared/library/CatalogGate';
import { BookList } from '../shelves/BookLists';
import { byTitle, hasTitle } from '../shelves/shownBooks';

interface Props {
  open: boolean;
  onPick(book: CatalogBook): void;
  onClose(): void;
}

export function BookPicker({ open, onPick, onClose }: Props) {
  const catalog = useLibraryCatalog();
  // Kept outside the sheet, so the text survives closing and reopening while the parent keeps this
  // component mounted.
  const [text, setText] = useState('');
  // filter() returns a new array, so the in-place sort below leaves the catalog's own order alone.
  const books = open ? catalog.filter((book) => hasTitle(book, text)) : [];

  function pick(book: CatalogBook) {
    onPick(book);
    onClose();
  }

  return (
    <AnchoredSheet
      open={open}
      onClose={onClose}
      label="Find a book"
      testId="book-picker"
      maxWidth={460}
      maxHeight={720}
    >
      <Box sx={{ display: 'flex', gap: 1, p: 1.5, borderBottom: 1, borderColor: 'divider' }}>
        <TextField
          autoFocus
          fullWidth
          size="small"
          placeholder="Find a book by name"
          value={text}
          onChange={(event) => setText(event.target.value)}
        />
        <Button onClick={onClose}>Done</Button>
      </Box>
      <Box sx={{ overflowY: 'auto' }}>
        <BookList books={books.sort(byTitle)} onOpen={pick} />
        {books.length === 0 && (
          <Typography role="status" sx={{ p: 3, color: 'text.secondary', textAlign: 'center' }}>
            Nothing matches that name.
          </Typography>
        )}
      </Box>
    </AnchoredSheet>
  );
}
