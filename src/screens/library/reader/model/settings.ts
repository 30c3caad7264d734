/*
 * Settings of the reader that outlast a visit, with the values used until something is stored.
 */
import { storedValue } from '@/store/storedValue';

export const SMALLEST_TEXT = 13;
export const LARGEST_TEXT = 24;

const TEXT_SIZE = 16;

const isTextSize = (size: number) =>
  Number.isInteger(size) && size >= SMALLEST_TEXT && size <= LARGEST_TEXT;

export const readerFontSize = storedValue('readerFontSize', {
  fallback: TEXT_SIZE,
  // A size that is not a whole number from 13 to 24 becomes 16, such as 12 or 14.5.
  normalize: (size) => (isTextSize(size) ? size : TEXT_SIZE),
});

export const notesShown = storedValue('qm_library_notes_on', { fallback: false });

/** No control changes it. */
export const tagGutterShown = storedValue('qm_lib_tag_gutter', { fallback: true });
