/*
 * Offers the library catalogue as a searchable choice and hands back the chosen book's id as text.
 * An id that no book has shows as an empty field, and clearing the field gives an empty string.
 */
import { Autocomplete, TextField } from '@mui/material';
import { useMemo } from 'react';
import { useLibraryCatalog } from '@/shared/library/CatalogGate';
import type { CatalogBook } from '@/shared/library/catalog';

const LIST = { listbox: { sx: { maxHeight: 300 } } };

interface Props {
  /** Empty for none. */
  bookId: string;
  onChange(bookId: string): void;
}

/** The books of the library, the oldest first; typing finds one. */
export function LibraryBookField({ bookId, onChange }: Props) {
  const catalog = useLibraryCatalog();
  // toSorted makes a new array, so the shared catalogue keeps its own order. Books without a year
  // count as year 0 and come first.
  const byYear = useMemo(
    () => catalog.toSorted((a, b) => (a.year || 0) - (b.year || 0)),
    [catalog],
  );
  return (
    <Autocomplete
      options={byYear}
      getOptionLabel={titleAndYear}
      getOptionKey={({ id }) => id}
      value={byYear.find(({ id }) => String(id) === bookId) ?? null}
      onChange={(_event, book) => onChange(book ? String(book.id) : '')}
      slotProps={LIST}
      renderInput={(input) => <TextField {...input} label="Book" />}
    />
  );
}

function titleAndYear({ title, year }: CatalogBook): string {
  return year ? `${title} (${year})` : title;
}
