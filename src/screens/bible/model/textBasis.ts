import { findBook, type Testament } from '@core/bible/books';

const OT = 'Masoretic Text';

/** Anderson has no row: it is his edition of 1918, not the one installed, that follows Sinaiticus. */
const TEXT_BASIS: Record<string, Partial<Record<Testament, string>>> = {
  KJV: { NT: 'Received Text', OT },
  YLT: { NT: 'Received Text', OT },
  ASV: { NT: 'Critical text (1881 Revised)', OT },
  BSB: { NT: 'Critical text', OT },
  ROTHERHAM: { NT: 'Westcott-Hort (1881)' },
  LO: { NT: 'Griesbach' },
};

/** The Greek or Hebrew text that a version translates in this book. */
export function textBasis(version: string, book: string): string | undefined {
  return TEXT_BASIS[version]?.[findBook(book)?.testament ?? 'OT'];
}
